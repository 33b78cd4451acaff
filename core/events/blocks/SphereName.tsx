import { StyleSheet, View } from 'react-native';
import { SPACING_S, SPACING_XS } from '../../theme/theme';
import { KvText } from '../../ui/KvText';

type Props = { sphereName: string; color: string };

/** A pale band in the sphere's colour, with its name. */
export function SphereName({ sphereName, color }: Props) {
  return (
    <View style={[styles.band, { backgroundColor: color }]}>
      <KvText numberOfLines={1} style={[styles.name, { color }]}>
        {sphereName}
      </KvText>
    </View>
  );
}

const styles = StyleSheet.create({
  band: { paddingLeft: SPACING_XS },
  name: {
    paddingHorizontal: SPACING_S,
    paddingVertical: SPACING_XS,
    fontSize: 14,
    lineHeight: 18,
    backgroundColor: 'rgba(255, 255, 255, 0.8)',
  },
});
