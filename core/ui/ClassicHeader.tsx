import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useConfigContext } from '../config/ConfigProvider';
import { COLOR_WHITE_DEFAULT } from '../theme/theme';
import { HEADER_HEIGHT } from './BaseContentHeader';
import { HeaderBar } from './HeaderBar';
import { HeaderTitle } from './HeaderTitle';
import type { HeaderOptions } from './headerOptions';

type Props = { options: HeaderOptions; hasBadge?: boolean };

/** The header of tabs that need no buttons. */
export function ClassicHeader({ options, hasBadge }: Props) {
  const { config } = useConfigContext();
  const { top, left, right } = useSafeAreaInsets();
  return (
    <View style={[styles.area, { paddingTop: top, paddingLeft: left, paddingRight: right }]}>
      <View style={styles.row}>
        <HeaderTitle title={options.title} onPress={options.titleAction} hasBadge={hasBadge} />
      </View>
      <HeaderBar color={config.color.primary} />
    </View>
  );
}

const styles = StyleSheet.create({
  area: { backgroundColor: COLOR_WHITE_DEFAULT },
  row: { height: HEADER_HEIGHT },
});
