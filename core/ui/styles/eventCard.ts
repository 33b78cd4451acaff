import { StyleSheet } from 'react-native';
import {
  COLOR_GREY_DARK,
  COLOR_GREY_LIGHT,
  COLOR_WHITE_DEFAULT,
  FONT_BOLD,
  SPACING_S,
  SPACING_XS,
} from '../../theme/theme';

/** The parts of event and task cards. */
export const header = StyleSheet.create({ iconWrapper: { height: 35, justifyContent: 'center' } });

export const content = StyleSheet.create({
  container: { padding: SPACING_S, backgroundColor: COLOR_GREY_LIGHT },
  title: { fontFamily: FONT_BOLD },
  place: { marginTop: SPACING_XS },
});

export const footer = StyleSheet.create({
  container: {
    padding: SPACING_S,
    backgroundColor: COLOR_GREY_LIGHT,
    borderBottomLeftRadius: SPACING_S,
    borderBottomRightRadius: SPACING_S,
  },
  btn: { borderLeftWidth: 2, borderLeftColor: COLOR_GREY_LIGHT },
});

/** The banner of an event that is over. */
export const ended = StyleSheet.create({
  container: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: SPACING_S,
    borderRadius: SPACING_S,
    backgroundColor: COLOR_GREY_DARK,
  },
  iconWrapper: { marginRight: SPACING_S },
  text: { color: COLOR_WHITE_DEFAULT },
});
