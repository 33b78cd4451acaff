/*
 * Draws a grey circle and two grey bars with an animated gradient in them, where the picture and
 * the lines under it will stand. The circle takes its size from `HEAD`, as the real picture does,
 * so the two match on either kind of phone.
 */
import { StyleSheet, View } from 'react-native';
import { COLOR_GREY_LIGHT, SPACING_L, SPACING_S } from '../../theme/theme';
import { AnimatedGradient } from '../../ui/headers/AnimatedGradient';
import { HEAD } from './measures';

/** The outline of a person who hasn't arrived yet. */
export function PlaceholderRender() {
  const shine = <AnimatedGradient color={COLOR_GREY_LIGHT} />;
  return (
    <View role="progressbar" aria-busy style={styles.block}>
      <View style={[styles.shape, styles.picture]}>{shine}</View>
      <View style={[styles.shape, styles.name]}>{shine}</View>
      <View style={[styles.shape, styles.login]}>{shine}</View>
    </View>
  );
}

/**
 * `shape` comes first in the style arrays, so `picture` can override its height and radius. Half
 * the width as radius makes a circle: 120 gives 60.
 */
const styles = StyleSheet.create({
  block: { alignItems: 'center', marginTop: HEAD.top + 4 },
  shape: { height: 21, overflow: 'hidden', borderRadius: 4, backgroundColor: COLOR_GREY_LIGHT },
  picture: { width: HEAD.picture, height: HEAD.picture, borderRadius: HEAD.picture / 2 },
  name: { width: 200, marginTop: SPACING_L },
  login: { width: 100, marginTop: SPACING_S },
});
