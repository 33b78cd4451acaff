import { StyleSheet } from 'react-native';
import { appVersion, buildNumber } from '../device/application';
import { COLOR_GREY_NIGHT, SPACING_L } from '../theme/theme';
import { KvText } from '../ui/KvText';

export function AppVersion() {
  return <KvText style={styles.line}>{`Version ${appVersion} (${buildNumber})`}</KvText>;
}

const styles = StyleSheet.create({
  line: { marginVertical: SPACING_L, color: COLOR_GREY_NIGHT, textAlign: 'center' },
});
