/*
 * Draws a small outlined chip with an icon and a one-line label, all in the same colour as the
 * border. The type is both the icon's name and the choice of corners: radius 4 for `org`, 20 for
 * `sphere`.
 */
import { StyleSheet, View } from 'react-native';
import { COLOR_BLACK_DEFAULT } from '../theme/theme';
import { KvIcon } from '../ui/KvIcon';
import { KvText } from '../ui/KvText';

export type NetworkLabelProps = { type?: 'org' | 'sphere'; label?: string; color?: string };

/** Names the sphere or the organization that something belongs to. */
export function NetworkLabel({ type = 'org', label, color: ownColor }: NetworkLabelProps) {
  // `||` and not `??`, so that an empty string falls back to black as well.
  const color = ownColor || COLOR_BLACK_DEFAULT;
  return (
    <View style={[styles.chip, { borderColor: color, borderRadius: type === 'org' ? 4 : 20 }]}>
      <KvIcon name={type} size={12} color={color} />
      <KvText numberOfLines={1} style={[styles.label, { color }]}>
        {label}
      </KvText>
    </View>
  );
}

const styles = StyleSheet.create({
  chip: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    maxWidth: '100%',
    paddingVertical: 2,
    paddingHorizontal: 6,
    borderWidth: 1,
  },
  label: { flexShrink: 1, fontSize: 12 },
});
