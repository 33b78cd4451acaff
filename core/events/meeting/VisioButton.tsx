import { useSyncExternalStore } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch } from '../../store/hooks';
import type { EventEntity } from '../../tables/events';
import { COLOR_GREY_DARK, COLOR_WHITE_DEFAULT, SPACING_S, SPACING_XS } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { joinMeeting, useIsJoining } from './joinMeeting';

/** A meeting can be joined once less than this is left, in seconds. */
const LEAD = 31 * 60;
/** A longer timer would fire at once. */
const LONGEST_WAIT = 2 ** 31 - 1;

function useHasPassed(time: number) {
  const left = () => time * 1000 - Date.now();
  return useSyncExternalStore(
    (wake) => {
      const timer =
        left() >= 0 ? setTimeout(wake, Math.min(left() + 100, LONGEST_WAIT)) : undefined;
      return () => clearTimeout(timer);
    },
    () => left() < 0,
  );
}

type Props = { event: EventEntity; color: string; onJoin?: () => void };

export function VisioButton({ event, color, onJoin }: Props) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const meeting = { event_id: event.id };
  const isJoining = useIsJoining(meeting);
  const isOpen = useHasPassed(event.timestamp_from - LEAD);
  const join = () => {
    onJoin?.();
    dispatch(joinMeeting(meeting));
  };
  return (
    <Touchable
      aria-label={t('join-visio')}
      aria-busy={isJoining}
      disabled={!isOpen}
      onPress={join}
      style={[styles.button, { backgroundColor: isOpen ? color : COLOR_GREY_DARK }]}
    >
      <View style={styles.wave} />
      {isJoining ? (
        <ActivityIndicator color={COLOR_WHITE_DEFAULT} />
      ) : (
        <KvIcon name="visio" size={20} color={COLOR_WHITE_DEFAULT} />
      )}
      <KvText style={styles.text}>{t('join-visio')}</KvText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    minHeight: 44,
    marginVertical: SPACING_XS,
    paddingHorizontal: SPACING_S,
    borderRadius: 4,
    overflow: 'hidden',
  },
  wave: {
    position: 'absolute',
    right: -205,
    top: 6,
    width: 400,
    height: 400,
    borderRadius: 200,
    backgroundColor: 'rgba(255, 255, 255, 0.14)',
  },
  text: { flexShrink: 1, color: COLOR_WHITE_DEFAULT },
});
