import { ActivityIndicator, StyleSheet } from 'react-native';
import { COLOR_GREY_DARK, COLOR_GREY_NIGHT, SPACING_S } from '../../theme/theme';
import { type IconName, KvIcon } from '../KvIcon';
import { KvText } from '../KvText';
import { Touchable } from './Touchable';

type Props = { onPress: () => void; label: string; iconName: IconName; loading?: boolean };

export function TransparentButton({ onPress, label, iconName, loading = false }: Props) {
  return (
    <Touchable aria-busy={loading} onPress={onPress} style={styles.row}>
      {loading ? (
        <ActivityIndicator size={25} color={COLOR_GREY_NIGHT} />
      ) : (
        <KvIcon name={iconName} size={25} color={COLOR_GREY_NIGHT} />
      )}
      <KvText style={styles.label}>{label}</KvText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_S,
    height: 50,
    // In line with the rows of a menu.
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: COLOR_GREY_DARK,
    borderRadius: 6,
  },
  label: { flex: 1, color: COLOR_GREY_NIGHT, fontSize: 18 },
});
