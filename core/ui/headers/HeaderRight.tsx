import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_BLACK_DEFAULT, COLOR_GREY_MEDIUM } from '../../theme/theme';
import { BaseText } from '../BaseText';
import { controlLabel } from '../controlLabel';
import { type IconName, KvIcon } from '../KvIcon';
import { Touchable } from '../Touchable';

type Props = {
  icon?: IconName | '';
  /** Drawn in place of the icon, in the brand colour. */
  label?: string;
  color?: string;
  iconSize?: number;
  onPress?: () => void;
  disabled?: boolean;
  style?: StyleProp<TextStyle>;
  /** What screen readers say for the icon, where its own name doesn't fit. */
  accessibilityLabel?: string;
};

export function HeaderRight({
  icon = '',
  label = '',
  color = COLOR_BLACK_DEFAULT,
  iconSize = 20,
  onPress,
  disabled = false,
  style,
  accessibilityLabel,
}: Props) {
  const { config } = useConfigContext();
  const { t } = useTranslationContext();
  if (label) {
    return (
      <View style={[styles.labelRow, style]}>
        <Touchable disabled={disabled} onPress={onPress} style={styles.labelButton}>
          <BaseText
            numberOfLines={1}
            style={{ color: config.color.primary, opacity: disabled ? 0.4 : 1 }}
          >
            {label}
          </BaseText>
        </Touchable>
      </View>
    );
  }
  return (
    <Touchable
      aria-label={accessibilityLabel ?? controlLabel(t, icon)}
      disabled={disabled}
      onPress={onPress}
      style={styles.iconButton}
    >
      <KvIcon
        name={icon}
        size={iconSize}
        color={disabled ? COLOR_GREY_MEDIUM : color}
        style={style}
      />
    </Touchable>
  );
}

const row = {
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'flex-end',
  paddingRight: 12,
} as const;

const styles = StyleSheet.create({
  iconButton: { ...row, flex: 1 },
  labelRow: { ...row, flexGrow: 1, flexShrink: 1, alignItems: 'stretch' },
  labelButton: { flexShrink: 1, justifyContent: 'center' },
});
