import { StyleSheet, type ViewStyle } from 'react-native';
import { COLOR_TRANSPARENT } from '../../theme/theme';

/** Rows on a background, by how their children are spread. */
export function container(color: string = COLOR_TRANSPARENT) {
  const row: ViewStyle = { flexDirection: 'row', alignItems: 'center', backgroundColor: color };
  return StyleSheet.create({
    row,
    row_start: { ...row, alignSelf: 'flex-start' },
    row_justify_center: { ...row, justifyContent: 'center' },
    row_justify_between: { ...row, justifyContent: 'space-between' },
    row_justify_around: { ...row, justifyContent: 'space-around' },
    row_justify_end: { ...row, justifyContent: 'flex-end' },
    row_justify_start: { ...row, justifyContent: 'flex-start' },
  });
}

/** Rounds the corners on each side, or all of them. */
export function borderRadius(radius: number) {
  return StyleSheet.create({
    full: { borderRadius: radius },
    right: { borderTopRightRadius: radius, borderBottomRightRadius: radius },
    left: { borderTopLeftRadius: radius, borderBottomLeftRadius: radius },
    bottom: { borderBottomLeftRadius: radius, borderBottomRightRadius: radius },
    top: { borderTopLeftRadius: radius, borderTopRightRadius: radius },
  });
}

/** Ends rounded by half the height. */
export function roundedContainer(height: number) {
  const radius = height / 2;
  const { full, left, right } = borderRadius(radius);
  return StyleSheet.create({
    full_rounded: { height, ...full },
    half_right_radius: right,
    half_left_radius: left,
    except_top_left_radius: { height, ...full, borderTopLeftRadius: 0 },
    except_top_right_radius: { height, ...full, borderTopRightRadius: 0 },
  });
}
