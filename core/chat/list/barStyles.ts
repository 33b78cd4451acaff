import { StyleSheet } from 'react-native';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_BLACK_LIGHT,
  COLOR_GREY_DARK,
  FONT_BOLD,
  FONT_REGULAR,
  SPACING_M,
} from '../../theme/theme';

/** The parts of a discussion's row, which its menu and its toast have too. */
export const barStyles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACING_M, height: 64 },
  middle: { flex: 1 },
  name: { fontSize: 16, lineHeight: 21 },
  text: { fontFamily: FONT_REGULAR, fontSize: 14, lineHeight: 19, color: COLOR_BLACK_LIGHT },
  time: { fontFamily: FONT_REGULAR, fontSize: 12, lineHeight: 17, color: COLOR_GREY_DARK },
  unread: { fontFamily: FONT_BOLD, color: COLOR_BLACK_DEFAULT },
});
