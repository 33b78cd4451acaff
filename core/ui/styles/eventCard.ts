import { StyleSheet } from 'react-native';
import {
  COLOR_BLACK_LIGHT,
  COLOR_GREY_LIGHT,
  FONT_BOLD,
  SPACING_INNER_TRUNE,
  SPACING_S,
} from '../../theme/theme';

/** The parts of the cards that a post carries. */
export const header = StyleSheet.create({ iconWrapper: { height: 35, justifyContent: 'center' } });

export const content = StyleSheet.create({
  card: { marginTop: SPACING_S },
  container: {
    gap: SPACING_INNER_TRUNE,
    padding: SPACING_S,
    backgroundColor: COLOR_GREY_LIGHT,
    borderBottomLeftRadius: SPACING_S,
    borderBottomRightRadius: SPACING_S,
  },
  title: { fontSize: 17, lineHeight: 22, fontFamily: FONT_BOLD },
  line: { lineHeight: 20 },
  note: { lineHeight: 20, color: COLOR_BLACK_LIGHT },
});

export const footer = StyleSheet.create({
  btn: { borderLeftWidth: 2, borderLeftColor: COLOR_GREY_LIGHT },
});
