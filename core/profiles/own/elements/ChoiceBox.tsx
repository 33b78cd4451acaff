import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_MEDIUM,
  COLOR_GREY_NIGHT,
  FONT_REGULAR,
  SPACING_M,
  SPACING_S,
} from '../../../theme/theme';
import { Touchable } from '../../../ui/buttons/Touchable';
import { KvIcon } from '../../../ui/KvIcon';
import { KvText } from '../../../ui/KvText';
import { FieldLabel } from './FieldLabel';

type Props = {
  label: string;
  placeholder: string;
  /** What is chosen. */
  text?: string;
  /** Draws it in place of the plain text. */
  children?: ReactNode;
  onPress: () => void;
};

/** A field whose value is chosen in a selection list. */
export function ChoiceBox({ label, placeholder, text, children, onPress }: Props) {
  return (
    <View>
      <FieldLabel>{label}</FieldLabel>
      <Touchable
        aria-label={`${label}: ${text || placeholder}`}
        onPress={onPress}
        style={styles.box}
      >
        {children || (
          <KvText numberOfLines={1} style={[styles.text, !text && styles.placeholder]}>
            {text || placeholder}
          </KvText>
        )}
        <KvIcon name="chevron-right" size={15} color={COLOR_GREY_NIGHT} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    minHeight: 50,
    paddingHorizontal: SPACING_M,
    borderWidth: 1,
    borderColor: COLOR_GREY_MEDIUM,
    borderRadius: 6,
  },
  text: { flex: 1 },
  placeholder: { color: COLOR_BLACK_LIGHT, fontFamily: FONT_REGULAR },
});
