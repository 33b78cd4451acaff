/*
 * Draws an outlined tag from two shapes: a small square turned by 45 degrees, and a white box over
 * its right half that holds the label.
 */
import { StyleSheet, View } from 'react-native';
import { COLOR_GREY_NIGHT, COLOR_WHITE_DEFAULT } from '../../../theme/theme';
import { KvText } from '../../../ui/KvText';

/** A tag that points to the left. */
export function Stamp({
  label = '',
  color = COLOR_GREY_NIGHT,
}: {
  label?: string;
  /**
   * The default replaces `undefined` only, so a caller has to turn an empty colour into that.
   */
  color?: string;
}) {
  return (
    <View style={styles.stamp}>
      <View style={[styles.tip, { borderColor: color }]} />
      <View style={[styles.box, { borderColor: color }]}>
        <KvText numberOfLines={1} style={[styles.label, { color }]}>
          {label}
        </KvText>
      </View>
    </View>
  );
}

/**
 * The square's centre lies at 3 + 8 = 11 both ways: on the box's left edge and at half its height
 * of 22. The box has no left border, so the outline runs on into the tip.
 */
const styles = StyleSheet.create({
  stamp: { maxWidth: '100%', paddingLeft: 11 },
  tip: {
    position: 'absolute',
    top: 3,
    left: 3,
    width: 16,
    height: 16,
    borderWidth: 1,
    transform: [{ rotate: '45deg' }],
  },
  box: {
    justifyContent: 'center',
    height: 22,
    paddingLeft: 2,
    paddingRight: 8,
    borderWidth: 1,
    borderLeftWidth: 0,
    backgroundColor: COLOR_WHITE_DEFAULT,
  },
  label: { fontSize: 12 },
});
