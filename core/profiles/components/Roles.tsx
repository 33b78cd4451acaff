/*
 * Lays roles out as tags in a centred row that wraps onto further lines.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Size, sizer } from '../../ui/layout/Spacer';
import { Role, type RoleTag } from '../../ui/people/Role';

type Props = { roles: readonly RoleTag[]; style?: StyleProp<ViewStyle> };

export function Roles({ roles, style }: Props) {
  // The label is the key, so labels must differ within one list. The caller's style comes last and
  // wins over the row's own.
  return (
    <View style={[styles.row, style]}>
      {roles.map((role) => (
        <Role key={role.label} role={role} style={styles.role} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: sizer(Size.M),
    maxWidth: '100%',
  },
  role: { maxWidth: '100%' },
});
