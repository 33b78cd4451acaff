/*
 * Draws a pressable card with an icon, a title and a text, in a plain or a selected look. It holds
 * no state: the look follows isSelected alone, so a press changes nothing on screen until the
 * parent passes a new value.
 */
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import {
  COLOR_GREY_NIGHT,
  COLOR_WHITE_DEFAULT,
  FONT_BOLD,
  FONT_REGULAR,
  SPACING_L,
  SPACING_M,
  SPACING_S,
} from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { type IconName, KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';

type Props = {
  title: string;
  text: string;
  icon: IconName;
  isSelected: boolean;
  onPress: () => void;
};

/** One of the large cards that a step offers to choose from. */
export function SelectedButton({ title, text, icon, isSelected, onPress }: Props) {
  const { primary } = useConfigContext().config.color;
  // The icon, both texts and the check mark share this colour, because the fill behind them
  // changes with the selection.
  const color = isSelected ? COLOR_WHITE_DEFAULT : COLOR_GREY_NIGHT;
  return (
    <Touchable
      aria-selected={isSelected}
      activeOpacity={0.8}
      onPress={onPress}
      style={[styles.card, isSelected && { backgroundColor: primary, borderColor: primary }]}
    >
      <KvIcon name={icon} size={50} color={color} />
      <View style={styles.texts}>
        <KvText style={[styles.title, { color }]}>{title}</KvText>
        <KvText style={[styles.text, { color }]}>{text}</KvText>
      </View>
      {isSelected && <KvIcon name="check" size={20} color={color} style={styles.check} />}
    </Touchable>
  );
}

/**
 * The border has the same width in both states and the check mark is positioned absolutely, so
 * selecting a card recolours it without moving its content.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 24,
    paddingVertical: SPACING_L,
    paddingHorizontal: SPACING_M,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: COLOR_GREY_NIGHT,
  },
  texts: { flex: 1, gap: 6 },
  title: { paddingRight: SPACING_S, fontSize: 18, fontFamily: FONT_BOLD },
  text: { fontSize: 15, lineHeight: 20, fontFamily: FONT_REGULAR },
  check: { position: 'absolute', top: SPACING_S, right: SPACING_S },
});
