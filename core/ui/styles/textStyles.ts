import { StyleSheet } from 'react-native';
import { COLOR_GREY_DARK, FONT_BOLD, FONT_ITALIC, FONT_REGULAR } from '../../theme/theme';

export const textStyles = StyleSheet.create({
  navTitle: { fontSize: 22 },
  navTabTitle: { fontSize: 19 },
  modalTitle: { fontSize: 20 },
  h1: { fontSize: 18 },
  h2: { fontSize: 17 },
  h3: { fontSize: 16 },
  date: { color: COLOR_GREY_DARK, fontSize: 12 },
  muted: { color: COLOR_GREY_DARK, fontSize: 12 },
  regular: { fontFamily: FONT_REGULAR },
  bold: { fontFamily: FONT_BOLD },
  italic: { fontFamily: FONT_ITALIC },
  center: { textAlign: 'center' },
  justify: { textAlign: 'justify' },
});
