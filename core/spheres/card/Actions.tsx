import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch } from '../../store/hooks';
import type { TruneEntity } from '../../tables/trunes';
import { SPACING_M } from '../../theme/theme';
import { controlLabel } from '../../ui/buttons/controlLabel';
import { Touchable } from '../../ui/buttons/Touchable';
import { copyToClipboard } from '../../ui/copyToClipboard';
import { KvIcon } from '../../ui/KvIcon';
import { openRoute } from '../../ui/routes/openRoute';
import { BlockModalType, ReportTargetType } from '../moderation/targets';
import { markMessageAsUnread } from '../posts/readMarks';
import { isMarkRead, remove } from '../posts/requests';
import { useMessageActionMenu } from './useMessageActionMenu';

type Props = { message: TruneEntity; externalId: string; color: string; onTranslate: () => void };

/** The three dots that open a post's menu. */
export function Actions({ message, externalId, color, onTranslate }: Props) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const { id } = message;
  const getButtons = useMessageActionMenu(
    { message, externalId, canWrite: false },
    {
      onTranslate,
      onDelete: () => dispatch(remove(id, externalId)),
      // One that is unread already would be counted twice.
      onMarkAsUnread: () => isMarkRead(message) && dispatch(markMessageAsUnread(id, externalId)),
      onCopyToClipboard: () => copyToClipboard(message.string_original, t),
      onBlock: () => openRoute(navigation, 'BlockModal', { id, type: BlockModalType.MESSAGE }),
      onReport: () =>
        openRoute(navigation, 'ReportModal', { id, reportTarget: ReportTargetType.MESSAGE }),
    },
  );
  return (
    <Touchable
      aria-label={controlLabel(t, 'dot-horizontal')}
      hitSlop={SPACING_M}
      onPress={() => openRoute(navigation, 'ActionMenuModal', { buttonsData: getButtons() })}
      style={styles.button}
    >
      <KvIcon name="dot-horizontal" size={20} color={color} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  // It reaches the card's edge without making the header higher.
  button: {
    marginVertical: -2,
    marginRight: -SPACING_M,
    paddingVertical: 12,
    paddingHorizontal: SPACING_M,
  },
});
