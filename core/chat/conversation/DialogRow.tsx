import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch } from '../../store/hooks';
import { releasePicked } from '../../store/pickedFiles';
import { type Dialog, dialogsActions } from '../../tables/dialogs';
import { STATUS_ERROR, STATUS_WAITING_SENDING } from '../../tables/unsentWrites';
import {
  COLOR_BLACK_LIGHT,
  COLOR_RED_BRIGHT,
  SPACING_L,
  SPACING_S,
  SPACING_XXS,
} from '../../theme/theme';
import { copyToClipboard } from '../../ui/copyToClipboard';
import { getDialogDate } from '../../ui/dates';
import type { ActionMenuButton } from '../../ui/dialogs/ActionMenu';
import { useToday } from '../../ui/hooks/useNow';
import { KvText } from '../../ui/KvText';
import { Avatar } from '../../ui/people/Avatar';
import { openRoute } from '../../ui/routes/openRoute';
import { SendingState } from '../../ui/SendingState';
import { DialogBubble } from '../bubble/DialogBubble';
import { Beginning } from './ChatEnds';
import type { Row } from './rows';

type Props = { row: Row; onTakeBack: (copy: Dialog) => void };

const AVATAR = 22;
const LINE = 16 + SPACING_XXS;

/** One message, under the date when it is the first of its day. */
export const DialogRow = memo(function DialogRow({ row, onTakeBack }: Props) {
  const { dialog, isOwner, endsTurn } = row;
  const { sending } = dialog;
  const hasFailed = sending?.step === 'failed';
  const gap = endsTurn ? SPACING_L : SPACING_S;
  // Under the newest bubble the line stands in the gap, and nothing moves when the echo comes.
  const room = hasFailed ? LINE + SPACING_S : sending ? Math.max(gap, LINE) : gap;
  return (
    <View testID={`dialog ${row.key}`} style={styles.row}>
      {row.isFirst && <Beginning />}
      {row.beginsDay && <Day time={dialog.time} />}
      <View style={isOwner ? styles.own : styles.others}>
        <View aria-hidden={hasFailed} style={styles.bubble}>
          <DialogBubble row={row} />
        </View>
        {!isOwner && row.endsRun && (
          <Avatar avatar={row.avatar} width={AVATAR} style={styles.avatar} />
        )}
      </View>
      <View style={{ height: room }}>
        {sending && (
          <SendingState
            status={hasFailed ? STATUS_ERROR : STATUS_WAITING_SENDING}
            of={`message ${row.key}`}
            style={styles.state}
          />
        )}
      </View>
      {hasFailed && <FailedCopy copy={dialog} onTakeBack={onTakeBack} />}
    </View>
  );
});

function Day({ time }: { time: number }) {
  const date = useToday(() => getDialogDate(time / 1000));
  return <KvText style={styles.day}>{date}</KvText>;
}

/** Lies over a message that could not be sent: a press takes it back, the menu copies and deletes. */
function FailedCopy({ copy, onTakeBack }: { copy: Dialog; onTakeBack: Props['onTakeBack'] }) {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const text = copy.attachedUrl ? '' : copy.body;

  const openMenu = () => {
    const duplicate: ActionMenuButton = {
      name: t('common-copy-to-clipboard'),
      icon: 'duplicate',
      onPress: () => copyToClipboard(text, t),
    };
    const remove: ActionMenuButton = {
      name: t('truneAction-delete'),
      icon: 'delete',
      color: COLOR_RED_BRIGHT,
      onPress: () => {
        dispatch(dialogsActions.tempDialogRemoved({ id: copy.id }));
        releasePicked([copy.sending?.file ?? {}]);
      },
    };
    const buttonsData = text ? [duplicate, remove] : [remove];
    openRoute(navigation, 'ActionMenuModal', { buttonsData });
  };

  return (
    <Pressable
      role="button"
      aria-label={`${t('common-sending-error')}: ${text || (copy.sending?.file?.filename ?? 'GIF')}`}
      onPress={() => onTakeBack(copy)}
      onLongPress={openMenu}
      style={StyleSheet.absoluteFill}
    />
  );
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: SPACING_S },
  day: {
    marginTop: SPACING_S,
    marginBottom: SPACING_L,
    fontSize: 14,
    lineHeight: 18,
    textAlign: 'center',
    color: COLOR_BLACK_LIGHT,
  },
  own: { alignItems: 'flex-end', paddingLeft: 37 },
  others: { alignItems: 'flex-start', paddingLeft: 27, paddingRight: SPACING_S },
  bubble: { maxWidth: '100%' },
  avatar: { position: 'absolute', left: 0, bottom: 5 },
  state: { marginTop: SPACING_XXS, textAlign: 'right' },
});
