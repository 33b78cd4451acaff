import { StyleSheet } from 'react-native';
import { useConfigContext } from '../../config/ConfigProvider';
import { SPACING_S } from '../../theme/theme';
import { Touchable } from '../../ui/buttons/Touchable';
import { type IconName, KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';

type Props = { label: string; icon?: IconName; onPress: () => void };

/** The other way out of a page, under its button. */
export function OtherWayLink({ label, icon, onPress }: Props) {
  const color = useConfigContext().config.color.primary;
  return (
    <Touchable aria-label={label} onPress={onPress} style={styles.link}>
      {icon && <KvIcon name={icon} size={12} color={color} />}
      <KvText style={{ color }}>{label}</KvText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING_S,
    minHeight: 44,
  },
});
