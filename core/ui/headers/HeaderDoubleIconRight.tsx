import { StyleSheet, View } from 'react-native';
import { HeaderIcon, type HeaderIconProps } from './HeaderIcon';

type Props = { firstIcon?: HeaderIconProps; secondIcon?: HeaderIconProps };

export function HeaderDoubleIconRight({ firstIcon, secondIcon }: Props) {
  return (
    <View style={styles.row}>
      {firstIcon && <HeaderIcon {...firstIcon} style={styles.button} />}
      {secondIcon && <HeaderIcon {...secondIcon} style={styles.button} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end' },
  button: { width: 44, alignItems: 'center', justifyContent: 'center' },
});
