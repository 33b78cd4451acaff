import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { ButtonCircle } from '../../composer/ButtonCircle';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useLoad } from '../../store/useLoad';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  SPACING_L,
  SPACING_S,
  SPACING_XL,
} from '../../theme/theme';
import { Button } from '../../ui/buttons/Button';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { KvText } from '../../ui/KvText';
import { Avatar } from '../../ui/people/Avatar';
import { dialogsLoad } from '../connection/archive';
import { useDiscussionsContext } from '../DiscussionsProvider';
import { useDiscussionInfos } from '../selectors';
import { useIsGone } from './useIsGone';

type Props = { discussionId: string };

const NO_SERVER = { name: 'NetworkError' };
const GONE = { message: 'object-trune-not-found' };

/** In place of the list, while no message is held. */
export function EmptyChat({ discussionId }: Props) {
  const { t } = useTranslationContext();
  const { isAttached, isIssueWithConnection, getMessages, reconnect } = useDiscussionsContext();
  const { discussionName, avatars } = useDiscussionInfos(discussionId);
  const { isDone, failure } = useLoad(dialogsLoad(discussionId));
  if (useIsGone(discussionId)) return <EmptyComponent failure={GONE} />;
  if (!isDone) {
    const reason = isIssueWithConnection ? NO_SERVER : failure;
    return (
      <EmptyComponent
        isLoading={!reason}
        failure={reason}
        onRetry={isAttached ? () => getMessages(discussionId) : reconnect}
      />
    );
  }
  return (
    <View style={styles.empty}>
      <KvText style={styles.note}>{t('chat-start-with')}</KvText>
      <Avatar avatar={avatars} width={40} />
      <KvText numberOfLines={3} style={styles.name}>
        {discussionName}
      </KvText>
      <Beginning />
    </View>
  );
}

/** Stands above the discussion's very first message. */
export function Beginning() {
  const { t } = useTranslationContext();
  return (
    <KvText style={[styles.note, styles.beginning]}>{t('spherePage-begin-discussion-flow')}</KvText>
  );
}

/** How the older page stands. It floats over the list: room of its own would move the rows when it goes. */
export function OlderPage({ discussionId }: Props) {
  const { t } = useTranslationContext();
  const { getOlderMessages } = useDiscussionsContext();
  const { isRunning, failure } = useLoad(dialogsLoad(discussionId));
  return (
    <View pointerEvents="box-none" style={styles.floating}>
      {isRunning && (
        <ButtonCircle color={COLOR_WHITE_DEFAULT} hasShadow>
          <ActivityIndicator size="small" color={COLOR_GREY_NIGHT} />
        </ButtonCircle>
      )}
      {failure && (
        <Button onPress={() => getOlderMessages(discussionId)} style={styles.retry}>
          {t('common-try-again')}
        </Button>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  empty: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING_S,
    padding: SPACING_L,
  },
  name: { fontSize: 16, textAlign: 'center' },
  note: { textAlign: 'center', color: COLOR_BLACK_LIGHT },
  beginning: { paddingTop: SPACING_XL, paddingBottom: SPACING_S },
  floating: { position: 'absolute', top: SPACING_S, left: 0, right: 0, alignItems: 'center' },
  retry: { paddingHorizontal: SPACING_L },
});
