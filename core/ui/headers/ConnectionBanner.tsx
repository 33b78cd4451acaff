import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREEN_DEFAULT, COLOR_ORANGE_DEFAULT, COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { controlLabel } from '../buttons/controlLabel';
import { Touchable } from '../buttons/Touchable';
import { touchSlop } from '../buttons/touchArea';
import { useSpokenLine } from '../hooks/useSpokenLine';
import { useTimeout } from '../hooks/useTimeout';
import { type IconName, KvIcon } from '../KvIcon';
import { KvText } from '../KvText';
import { useConnectionBanner } from './useConnectionBanner';

const HEIGHT = 30;
const SLIDE = { duration: 300 };
const STAY_MS = 2700;

/** Stands under a header, in room of its own, and tells that the platform is out of reach, or that it is back. */
export function ConnectionBanner() {
  const { t } = useTranslationContext();
  const { banner, close } = useConnectionBanner();
  if (banner === 'offline') {
    return (
      <Strip
        icon="report"
        text={t('common-offline-label')}
        color={COLOR_ORANGE_DEFAULT}
        onClose={close}
      />
    );
  }
  return banner === 'online' ? <PassingStrip onClose={close} /> : null;
}

function PassingStrip({ onClose }: { onClose: () => void }) {
  const { t } = useTranslationContext();
  const height = useSharedValue(HEIGHT);
  useTimeout(() => {
    height.set(
      withTiming(0, SLIDE, (isFinished) => {
        if (isFinished) scheduleOnRN(onClose);
      }),
    );
  }, STAY_MS);
  const movement = useAnimatedStyle(() => ({ height: height.get() }));
  return (
    <Animated.View style={[styles.passing, movement]}>
      <Strip
        icon="check"
        text={t('common-online-label')}
        color={COLOR_GREEN_DEFAULT}
        onClose={onClose}
      />
    </Animated.View>
  );
}

type StripProps = { icon: IconName; text: string; color: string; onClose: () => void };

function Strip({ icon, text, color, onClose }: StripProps) {
  const { t } = useTranslationContext();
  const spoken = useSpokenLine(text, { isUrgent: true, of: 'connection' });
  return (
    <View {...spoken} style={[styles.strip, { backgroundColor: color }]}>
      <KvIcon name={icon} size={14} color={COLOR_WHITE_DEFAULT} style={styles.icon} />
      <KvText style={styles.text}>{text}</KvText>
      <Touchable
        aria-label={controlLabel(t, 'close')}
        hitSlop={touchSlop(30, 10)}
        onPress={onClose}
      >
        <KvIcon name="close" size={10} color={COLOR_WHITE_DEFAULT} style={styles.icon} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  passing: { justifyContent: 'flex-end', overflow: 'hidden' },
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: HEIGHT,
    paddingVertical: 4,
    paddingHorizontal: 5,
  },
  icon: { marginHorizontal: 10 },
  text: { flex: 1, fontSize: 12, color: COLOR_WHITE_DEFAULT },
});
