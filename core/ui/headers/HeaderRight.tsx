import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { BaseText } from '../BaseText';
import { Touchable } from '../buttons/Touchable';
import { FINGER } from '../buttons/touchArea';
import { HeaderIcon, type HeaderIconProps } from './HeaderIcon';

type Props = HeaderIconProps & {
  /** Drawn in place of the icon, in the brand colour. */
  label?: string;
  style?: StyleProp<TextStyle>;
};

export function HeaderRight({ label = '', style, ...icon }: Props) {
  const { config } = useConfigContext();
  if (!label) return <HeaderIcon {...icon} style={styles.iconButton} iconStyle={style} />;
  const { disabled = false, onPress } = icon;
  return (
    <View style={[styles.labelRow, style]}>
      <Touchable disabled={disabled} onPress={onPress} style={styles.labelButton}>
        <BaseText
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.75}
          style={{ flexShrink: 1, color: config.color.primary, opacity: disabled ? 0.4 : 1 }}
        >
          {label}
        </BaseText>
      </Touchable>
    </View>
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
  labelButton: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    minWidth: FINGER,
  },
});
