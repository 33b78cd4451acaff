import { StyleSheet } from 'react-native';
import { COLOR_WHITE_DEFAULT, SPACING_M } from '../../theme/theme';

/** The small centred dialogs. */
export const modalStyles = StyleSheet.create({
  container: {
    alignItems: 'stretch',
    width: '90%',
    maxHeight: '80%',
    borderRadius: SPACING_M,
    overflow: 'hidden',
  },
  bottomContainer: { padding: SPACING_M },
  contactText: { color: COLOR_WHITE_DEFAULT, fontSize: 17 },
});
