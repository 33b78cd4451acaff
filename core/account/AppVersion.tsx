/*
 * Shows the app's version with the build number in brackets, as one centred line: 2.1 and 34 give
 * 'Version 2.1 (34)'.
 */
import { StyleSheet } from 'react-native';
import { appVersion, buildNumber } from '../device/application';
import { COLOR_BLACK_LIGHT, SPACING_L } from '../theme/theme';
import { KvText } from '../ui/KvText';

export function AppVersion() {
  return <KvText style={styles.line}>{`Version ${appVersion} (${buildNumber})`}</KvText>;
}

const styles = StyleSheet.create({
  line: { marginVertical: SPACING_L, color: COLOR_BLACK_LIGHT, textAlign: 'center' },
});
