import { useState } from 'react';
import { apiPath } from '../../api/apiPath';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { askPlatform } from '../../store/askPlatform';
import { useAppDispatch } from '../../store/hooks';
import { COLOR_RED_BRIGHT } from '../../theme/theme';
import { DropDownHolder } from '../../ui/dialogs/DropDownHolder';

const NO_CONSENT = 'owner-hasnt-give-consent-deepl';

type Translation = { text?: string; isSameLang?: boolean };

/** The platform chooses the language. */
const translateMessage = (id: number) =>
  askPlatform<{ translations?: Translation[] }>({
    url: apiPath`/messages/${id}/translate`,
    method: 'POST',
  });

/** The translation of a post or a comment, for as long as its screen is open. */
export function useMessageTranslation(id: number) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  // By id: a list gives the same row to other posts.
  const [translations, setTranslations] = useState<Record<number, string>>({});
  const messageTranslated = translations[id] ?? '';

  const tellFailure = (failure?: Error) => {
    const reason = failure?.message === NO_CONSENT ? NO_CONSENT : 'unavailable-service';
    DropDownHolder.showCustomDropDown(t(`error-${reason}`), COLOR_RED_BRIGHT);
  };

  const show = ({ text, isSameLang }: Translation = {}) => {
    if (!text && !isSameLang) return tellFailure();
    if (text && !isSameLang && text !== messageTranslated) {
      return setTranslations((held) => ({ ...held, [id]: text }));
    }
    const key = messageTranslated ? 'message-already-translate' : 'message-same-language';
    DropDownHolder.showCustomDropDown(t(key));
  };

  const onTranslate = () => {
    dispatch(translateMessage(id)).then((result) => show(result?.translations?.[0]), tellFailure);
  };

  return { messageTranslated, onTranslate };
}
