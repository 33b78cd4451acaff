import type { ReactNode } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import {
  COLOR_GREY_DARK,
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  FONT_REGULAR,
  SPACING_M,
  SPACING_S,
} from '../../theme/theme';
import { Touchable } from '../buttons/Touchable';
import { KvIcon } from '../KvIcon';
import { KvText } from '../KvText';

const LOOKS = {
  right: { icon: 'chevron-right', size: 15, placeholderColor: COLOR_GREY_NIGHT },
  down: { icon: 'chevron-down', size: 10, placeholderColor: COLOR_GREY_DARK },
} as const;

export type SelectFieldProps = {
  /** What screen readers call the field. It isn't drawn. */
  label?: string;
  placeholder: string;
  chosen?: string;
  /** Draws what is chosen in place of the plain text. */
  children?: ReactNode;
  chevron?: keyof typeof LOOKS;
  /** Its choices are on their way. */
  isLoading?: boolean;
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
};

/** The box of every field that shows what was chosen in a list of its own. */
export function SelectField({
  label,
  placeholder,
  chosen,
  children,
  chevron = 'right',
  isLoading,
  style,
  onPress,
}: SelectFieldProps) {
  const { icon, size, placeholderColor } = LOOKS[chevron];
  const text = chosen || placeholder;
  return (
    <Touchable
      aria-label={label && label !== text ? `${label}: ${text}` : text}
      aria-busy={isLoading}
      onPress={onPress}
      style={[styles.field, style]}
    >
      {children || (
        <KvText
          numberOfLines={1}
          style={[styles.text, !chosen && { color: placeholderColor, fontFamily: FONT_REGULAR }]}
        >
          {text}
        </KvText>
      )}
      {isLoading ? (
        <ActivityIndicator color={COLOR_GREY_NIGHT} />
      ) : (
        <KvIcon name={icon} size={size} color={COLOR_GREY_DARK} />
      )}
    </Touchable>
  );
}

export const fieldFrame = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: SPACING_S,
  minHeight: 50,
  paddingHorizontal: SPACING_M,
  borderWidth: 1,
  borderRadius: 6,
  borderColor: COLOR_GREY_MEDIUM,
} as const;

const styles = StyleSheet.create({ field: fieldFrame, text: { flex: 1 } });
