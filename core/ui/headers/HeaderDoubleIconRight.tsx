import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_BLACK_DEFAULT, COLOR_GREY_MEDIUM } from '../../theme/theme';
import { controlLabel } from '../controlLabel';
import { type IconName, KvIcon } from '../KvIcon';
import { Touchable } from '../Touchable';

type HeaderIcon = {
  icon?: IconName | '';
  iconSize?: number;
  color?: string;
  disabled?: boolean;
  onPress?: () => void;
  accessibilityLabel?: string;
};

type Props = { firstIcon?: HeaderIcon; secondIcon?: HeaderIcon };

export function HeaderDoubleIconRight({ firstIcon, secondIcon }: Props) {
  return (
    <View style={styles.row}>
      {firstIcon && <IconButton {...firstIcon} />}
      {secondIcon && <IconButton {...secondIcon} />}
    </View>
  );
}

function IconButton({
  icon = '',
  iconSize = 20,
  color = COLOR_BLACK_DEFAULT,
  disabled = false,
  onPress,
  accessibilityLabel,
}: HeaderIcon) {
  const { t } = useTranslationContext();
  return (
    <Touchable
      aria-label={accessibilityLabel ?? controlLabel(t, icon)}
      disabled={disabled}
      onPress={onPress}
      style={styles.button}
    >
      <KvIcon name={icon} size={iconSize} color={disabled ? COLOR_GREY_MEDIUM : color} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end' },
  button: { width: 44, alignItems: 'center', justifyContent: 'center' },
});
