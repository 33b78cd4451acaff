import type { ViewStyle } from 'react-native';
import { SPACING_INNER_TRUNE, SPACING_S } from '../../theme/theme';

/** The row of a notice under a post: an icon, and what it announces. */
export const notice: ViewStyle = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: SPACING_S,
  marginTop: SPACING_INNER_TRUNE,
  paddingVertical: SPACING_INNER_TRUNE,
  paddingHorizontal: SPACING_S,
};
