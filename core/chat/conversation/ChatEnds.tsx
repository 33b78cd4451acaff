import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useLoad } from '../../store/useLoad';
import { COLOR_BLACK_LIGHT, COLOR_GREY_NIGHT, SPACING_S } from '../../theme/theme';
import { Avatar } from '../../ui/Avatar';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { KvText } from '../../ui/KvText';
import { Touchable } from '../../ui/Touchable';
import { dialogsLoad } from '../connection/archive';
import { useDiscussionsContext } from '../DiscussionsProvider';
import { useDiscussionInfos } from '../selectors';

type Props = { discussionId: string };

const NO_SERVER = { name: 'NetworkError' };

/** In place of the list, while no message is held. */
export function EmptyChat({ discussionId }: Props) {
  const { t } = useTranslationContext();
  const { isAttached, isIssueWithConnection, getMessages, reconnect } = useDiscussionsContext();
  const { discussionName, avatars } = useDiscussionInfos(discussionId);
  const { isDone, failure } = useLoad(dialogsLoad(discussionId));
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
      <OldestEnd discussionId={discussionId} />
    </View>
  );
}

/** Above the oldest message. It has one height in all its states: nothing moves when a page is asked for. */
export function OldestEnd({ discussionId }: Props) {
  const { t } = useTranslationContext();
  const { getOlderMessages } = useDiscussionsContext();
  const { isRunning, failure } = useLoad(dialogsLoad(discussionId));
  if (failure) {
    return (
      <Touchable onPress={() => getOlderMessages(discussionId)} style={styles.end}>
        <KvText style={styles.note}>{t('common-try-again')}</KvText>
      </Touchable>
    );
  }
  return (
    <View style={styles.end}>
      {isRunning ? (
        <ActivityIndicator size="small" color={COLOR_GREY_NIGHT} />
      ) : (
        <KvText style={styles.note}>{t('spherePage-begin-discussion-flow')}</KvText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: SPACING_S, padding: 20 },
  name: { fontSize: 16, textAlign: 'center' },
  end: { height: 66, paddingTop: 22, alignItems: 'center', justifyContent: 'center' },
  note: { textAlign: 'center', color: COLOR_BLACK_LIGHT },
});
