/*
 * Shows a network's icon beside its name, which is cut after one line. The row grows and shrinks
 * within its parent, leaving room for neighbours such as a chevron. Without an entity, the name
 * stays blank.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ProfileOwner } from '../../tables/profilesV2';
import { baseStyles, SPACING_S } from '../../theme/theme';
import { KvText } from '../../ui/KvText';
import { NetworkIcon } from './NetworkIcon';

type Props = { owner: ProfileOwner; style?: StyleProp<ViewStyle> };

export function NetworkName({ owner: { type, entity }, style }: Props) {
  return (
    <View style={[styles.row, style]}>
      <NetworkIcon type={type} entity={entity} />
      <KvText numberOfLines={1} style={baseStyles.flex1}>
        {entity?.name}
      </KvText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: SPACING_S },
});
