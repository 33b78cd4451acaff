import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_BLACK_DEFAULT, COLOR_GREY_MEDIUM } from '../../theme/theme';
import { controlLabel } from '../buttons/controlLabel';
import { Touchable } from '../buttons/Touchable';
import { type IconName, KvIcon } from '../KvIcon';

export type HeaderIconProps = {
  icon?: IconName | '';
  iconSize?: number;
  color?: string;
  disabled?: boolean;
  onPress?: () => void;
  /** What screen readers say for the icon, where its own name doesn't fit. */
  accessibilityLabel?: string;
};

type Props = HeaderIconProps & { style: ViewStyle; iconStyle?: StyleProp<TextStyle> };

/** An icon at the right of a header, grey while it can't be pressed. */
export function HeaderIcon({
  icon = '',
  iconSize = 20,
  color = COLOR_BLACK_DEFAULT,
  disabled = false,
  onPress,
  accessibilityLabel,
  style,
  iconStyle,
}: Props) {
  const { t } = useTranslationContext();
  return (
    <Touchable
      aria-label={accessibilityLabel ?? controlLabel(t, icon)}
      disabled={disabled}
      onPress={onPress}
      style={style}
    >
      <KvIcon
        name={icon}
        size={iconSize}
        color={disabled ? COLOR_GREY_MEDIUM : color}
        style={iconStyle}
      />
    </Touchable>
  );
}
