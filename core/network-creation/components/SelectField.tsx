import { ActivityIndicator, StyleSheet } from 'react-native';
import {
  COLOR_GREY_DARK,
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  COLOR_RED_BRIGHT,
  FONT_REGULAR,
  SPACING_M,
  SPACING_S,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';

type Props = {
  placeholder: string;
  chosen?: string;
  valid?: boolean;
  /** Its choices are on their way. */
  isLoading?: boolean;
  onPress: () => void;
};

/** A field that shows what was chosen in a list of its own. */
export function SelectField({ placeholder, chosen, valid = true, isLoading, onPress }: Props) {
  const calm = chosen ? COLOR_GREY_NIGHT : COLOR_GREY_MEDIUM;
  return (
    <Touchable
      aria-label={chosen ? `${placeholder}: ${chosen}` : placeholder}
      aria-busy={isLoading}
      onPress={onPress}
      style={[styles.field, { borderColor: valid ? calm : COLOR_RED_BRIGHT }]}
    >
      <KvText numberOfLines={1} style={[styles.text, !chosen && styles.placeholder]}>
        {chosen ?? placeholder}
      </KvText>
      {isLoading ? (
        <ActivityIndicator color={COLOR_GREY_NIGHT} />
      ) : (
        <KvIcon name="chevron-down" size={10} color={COLOR_GREY_DARK} />
      )}
    </Touchable>
  );
}

export const fieldFrame = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: SPACING_S,
  height: 50,
  paddingHorizontal: SPACING_M,
  borderWidth: 1,
  borderRadius: 6,
  borderColor: COLOR_GREY_MEDIUM,
} as const;

const styles = StyleSheet.create({
  field: fieldFrame,
  text: { flex: 1 },
  placeholder: { color: COLOR_GREY_DARK, fontFamily: FONT_REGULAR },
});
