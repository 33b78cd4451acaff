/*
 * Draws a horizontal bar filled in proportion to a value and announces the same progress to screen
 * readers. The value is brought into range once, and both the drawn width and the spoken number
 * come from that result.
 */
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../config/ConfigProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT, SPACING_S } from '../theme/theme';
import { KvText } from './KvText';

type Props = {
  /** From 0 to 1. */
  value: number;
  /**
   * Falls back to the primary colour of the configuration.
   */
  color?: string;
  width?: number;
  showLoadingText?: boolean;
  loadingText?: string;
};

export function ProgressBar({ value, color, width, showLoadingText = false, loadingText }: Props) {
  const { config } = useConfigContext();
  const { t } = useTranslationContext();
  // Out of range values are clamped and NaN counts as 0: 1.4 gives 100, -2 gives 0. A value of
  // 0.256 draws 25.6% and is announced as 26.
  const percentage = 100 * Math.min(1, Math.max(0, value || 0));
  // Used as the spoken label even when showLoadingText is off.
  const text = loadingText ?? t('common-loading');
  return (
    <View style={{ width }}>
      <View
        accessible
        accessibilityRole="progressbar"
        aria-label={text}
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={Math.round(percentage)}
        style={styles.track}
      >
        <View
          style={[
            styles.bar,
            { width: `${percentage}%`, backgroundColor: color ?? config.color.primary },
          ]}
        />
      </View>
      {showLoadingText && <KvText style={styles.text}>{text}</KvText>}
    </View>
  );
}

const styles = StyleSheet.create({
  track: { height: 14, borderRadius: 7, padding: 3, backgroundColor: COLOR_WHITE_DEFAULT },
  bar: { height: 8, borderRadius: 4 },
  text: { marginTop: SPACING_S, textAlign: 'center', color: COLOR_GREY_NIGHT },
});
