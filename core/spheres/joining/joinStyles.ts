import { StyleSheet } from 'react-native';
import { FONT_REGULAR, SPACING_S } from '../../theme/theme';

export const LOGO = 60;

export const joinStyles = StyleSheet.create({
  content: { gap: SPACING_S },
  logo: { alignSelf: 'center', width: LOGO, height: LOGO },
  name: { fontSize: 20, textAlign: 'center' },
  text: { fontFamily: FONT_REGULAR, lineHeight: 20, textAlign: 'center' },
});
