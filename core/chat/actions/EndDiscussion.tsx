import { useNavigation } from '@react-navigation/native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { press } from '../../store/press';
import { COLOR_RED_BRIGHT } from '../../theme/theme';
import { Question } from '../../ui/dialogs/ValidationModal';
import { goHome } from '../../ui/routes/goHome';
import type { ScreenProps } from '../../ui/routes/useClosing';
import { useDiscussionsContext } from '../DiscussionsProvider';
import type { DiscussionRouteParams } from '../openChat';

export function LeaveDiscussionPermanently({ route }: ScreenProps<DiscussionRouteParams>) {
  const { leaveDiscussionPermanently } = useDiscussionsContext();
  return (
    <EndDiscussion
      {...route.params}
      titleKey="discussions-leave"
      end={leaveDiscussionPermanently}
    />
  );
}

export function DestroyDiscussion({ route }: ScreenProps<DiscussionRouteParams>) {
  const { destroyDiscussion } = useDiscussionsContext();
  return <EndDiscussion {...route.params} titleKey="discussions-remove" end={destroyDiscussion} />;
}

type Props = DiscussionRouteParams & {
  titleKey: string;
  end: (discussionId: string) => Promise<void>;
};

/** "Yes" leads to the tab at once; the discussion leaves it when the room has answered. */
function EndDiscussion({ discussionId, titleKey, end }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const accept = () => {
    press(`end of discussion ${discussionId}`, () => end(discussionId));
    goHome(navigation, 'Discussions');
  };
  return (
    <Question
      title={t(titleKey)}
      description={t('confirm-action')}
      color={COLOR_RED_BRIGHT}
      isAcceptFirst
      onAccept={accept}
    />
  );
}
