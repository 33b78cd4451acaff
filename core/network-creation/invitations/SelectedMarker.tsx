/*
 * Draws a selection mark: a check icon in the configured primary colour, or an empty grey ring.
 * Both take their size from SIZE, so toggling doesn't move what stands beside it.
 */
import { StyleSheet, View } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { COLOR_GREY_MEDIUM } from '../../theme/theme';
import { KvIcon } from '../../ui/KvIcon';

const SIZE = 24;

export function SelectedMarker({ isSelected }: { isSelected: boolean }) {
  const { primary } = useConfigContext().config.color;
  if (!isSelected) return <View style={styles.ring} />;
  return <KvIcon name="check-circle" size={SIZE} color={primary} />;
}

const styles = StyleSheet.create({
  ring: {
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    borderWidth: 2,
    borderColor: COLOR_GREY_MEDIUM,
  },
});
