import { StyleSheet } from 'react-native';
import { COLOR_GREY_NIGHT, DEFAULT_FONT, FONT_BOLD, FONT_REGULAR } from '../../theme/theme';

const base = { fontSize: 15, lineHeight: 20 } as const;

/** The texts of questionnaires. */
export const formTexts = StyleSheet.create({
  title: { ...base, fontFamily: DEFAULT_FONT },
  description: { ...base, fontFamily: FONT_REGULAR, marginBottom: 10 },
  questionTitle: { ...base, fontFamily: FONT_BOLD, marginBottom: 15 },
  questionDescription: {
    ...base,
    fontFamily: DEFAULT_FONT,
    color: COLOR_GREY_NIGHT,
    marginBottom: 15,
  },
});
