import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useRef, useState } from 'react';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { AttachmentsButton } from '../../composer/AttachmentsButton';
import {
  addFiles,
  hasAttachments,
  resetAttachments,
  toBody,
  useAttachments,
} from '../../composer/composer';
import { ThumbnailAttachmentsList } from '../../composer/ThumbnailAttachmentsList';
import { os } from '../../device/application';
import { GrowingTextInput } from '../../device/views/GrowingTextInput';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch, useAppSelector, useAppStore } from '../../store/hooks';
import { composerOf } from '../../tables/attachments';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREY_BG,
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  FONT_REGULAR,
  SPACING_L,
  SPACING_XS,
  shadow,
} from '../../theme/theme';
import { MentionsList, PANEL_MS } from '../../thread/mentions/MentionsList';
import { useAutocompletePersons } from '../../thread/mentions/useAutocompletePersons';
import { HeaderRight } from '../../ui/headers/HeaderRight';
import { useDebounce } from '../../ui/hooks/useDebounce';
import { useMount } from '../../ui/hooks/useMount';
import { AboveKeyboard } from '../../ui/layout/AboveKeyboard';
import { useTypedText } from '../../ui/routes/typedText';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import { openSphere } from '../openSphere';
import { remove, write } from '../posts/requests';
import { LABELS, type TrunePrivacy } from '../privacies';
import { getMaxFileSizeSelector, getNameSelector } from '../selectors';
import { useSphereColor } from '../useSphereColor';
import { PrivacyBtn } from './PrivacyBtn';
import { usePrivacy } from './usePrivacy';

export type NewMessageRouteParams = {
  externalId: string;
  /** Somebody to write to in private. */
  login?: string;
  /** A post that could not be sent: the composer starts from it, and sending replaces it. */
  failedId?: number;
  /** Runs in place of the return to the sphere. */
  afterWrite?: () => void;
};

const privacyOf = (choice: number | undefined) =>
  (Object.keys(LABELS) as TrunePrivacy[]).find((privacy) => LABELS[privacy] === choice);

export function NewMessage({ route }: ScreenProps<NewMessageRouteParams>) {
  const { externalId, login, failedId = 0, afterWrite } = route.params;
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const { close } = useClosing();
  const color = useSphereColor(externalId);
  const name = useAppSelector((state) => getNameSelector(state, { externalId }));
  const maxFileSize = useAppSelector((state) => getMaxFileSizeSelector(state, { externalId }));

  const composer = composerOf.sphere(externalId);
  const attachments = useAttachments(composer);
  // Another one that is pressed while this text is being written comes here too, and stays unsent.
  const [failed] = useState(() => store.getState().trunes.byId[failedId]);
  const draft = failed?.draft;
  useMount(() => {
    if (draft) dispatch(addFiles(composer, Object.values(draft.attachments).flat(), draft.gifs));
  });
  const given = draft?.string ?? (login ? `@${login} ` : '');
  const [text, setText] = useState(given);
  const givenFiles = draft ? [...Object.values(draft.attachments), draft.gifs].flat() : [];
  const attached = Object.values(attachments).flat();
  const hasAdded = attached.some((file) => !givenFiles.includes(file));
  useTypedText(hasAdded || (text.trim() !== '' && text !== given));
  const { privacies, privacy, setPrivacy, mustWait } = usePrivacy(
    externalId,
    login ? 'private' : privacyOf(draft?.choice_write),
  );
  const { field, panel } = useAutocompletePersons({
    externalId,
    text,
    onChangeText: setText,
    onPersonTap: () => setPrivacy('private'),
  });
  const { debouncedValue: wasOpen } = useDebounce(panel.isOpen, PANEL_MS);
  const isMentioning = panel.isOpen || wasOpen;

  const hasSent = useRef(false);
  const canSend = !mustWait && (text.trim() !== '' || hasAttachments(attachments));
  const writeTrune = () => {
    if (hasSent.current) return;
    hasSent.current = true;
    const choice = privacy && { choice_write: LABELS[privacy] };
    dispatch(write({ ...toBody(text, externalId, attachments), ...choice }));
    dispatch(resetAttachments(composer));
    if (failed) dispatch(remove(failed.id, externalId));
    if (afterWrite) afterWrite();
    else close(() => openSphere(navigation, externalId));
  };

  // The header is drawn again when its button changes, not at every letter.
  const send = useRef(writeTrune);
  useLayoutEffect(() => {
    send.current = writeTrune;
  });
  useLayoutEffect(() => {
    navigation.setOptions({
      title: t('newTrunePage-share-in', { name }),
      headerRight: () => (
        <HeaderRight icon="send" color={color} disabled={!canSend} onPress={() => send.current()} />
      ),
    });
  }, [navigation, t, name, color, canSend]);

  return (
    <AboveKeyboard color={COLOR_GREY_BG}>
      <View style={styles.card}>
        <GrowingTextInput
          {...field}
          autoFocus
          aria-label={t('newTrunePage-whats-new')}
          placeholder={t('newTrunePage-whats-new')}
          placeholderTextColor={COLOR_GREY_NIGHT}
          style={styles.input}
        />
        <View style={isMentioning && styles.panel}>
          <MentionsList {...panel} color={color} />
        </View>
        {!isMentioning && (
          <>
            <Pressable
              accessible={false}
              tabIndex={-1}
              onPress={Keyboard.dismiss}
              style={styles.foot}
            />
            <View style={styles.privacy}>
              {privacy && (
                <PrivacyBtn privacies={privacies} privacy={privacy} setPrivacy={setPrivacy} />
              )}
            </View>
            <View style={styles.attach}>
              <AttachmentsButton
                composer={composer}
                externalId={externalId}
                maxFileSize={maxFileSize}
                hasShadow
              />
            </View>
          </>
        )}
      </View>
      <ThumbnailAttachmentsList composer={composer} style={styles.thumbnails} />
    </AboveKeyboard>
  );
}

const EDGE = 25;

const styles = StyleSheet.create({
  card: {
    flex: 1,
    backgroundColor: COLOR_WHITE_DEFAULT,
    ...(os === 'ios' && { borderBottomLeftRadius: 30, borderBottomRightRadius: 30, ...shadow() }),
  },
  input: {
    flex: 1,
    padding: SPACING_L,
    paddingTop: SPACING_L,
    color: COLOR_BLACK_DEFAULT,
    fontFamily: FONT_REGULAR,
    fontSize: 17,
    lineHeight: 24,
  },
  panel: { borderTopWidth: 1, borderTopColor: COLOR_GREY_MEDIUM },
  foot: { height: 80 },
  privacy: { position: 'absolute', bottom: EDGE, left: EDGE, pointerEvents: 'box-none' },
  attach: { position: 'absolute', bottom: EDGE, right: EDGE },
  thumbnails: { flexGrow: 1, justifyContent: 'flex-end', paddingBottom: SPACING_XS },
});
