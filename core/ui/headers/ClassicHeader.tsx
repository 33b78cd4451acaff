import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useConfigContext } from '../../config/ConfigProvider';
import { COLOR_WHITE_DEFAULT } from '../../theme/theme';
import { HEADER_HEIGHT } from './BaseContentHeader';
import { HeaderBar } from './HeaderBar';
import { HeaderTitle } from './HeaderTitle';
import type { HeaderOptions } from './headerOptions';

type Props = { options: HeaderOptions; hasBadge?: boolean };

/** The header of tabs that need no buttons. */
export function ClassicHeader({ options, hasBadge }: Props) {
  const { config } = useConfigContext();
  return (
    <SafeAreaView edges={['top', 'left', 'right']} style={styles.area}>
      <View style={styles.row}>
        <HeaderTitle title={options.title} onPress={options.titleAction} hasBadge={hasBadge} />
      </View>
      <HeaderBar color={config.color.primary} />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  area: { backgroundColor: COLOR_WHITE_DEFAULT },
  row: { height: HEADER_HEIGHT },
});
