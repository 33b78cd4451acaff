import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';
import { NativeConfig } from '../core/config/nativeConfig';
import logo from './pictures/logo-header.png';

/** The home tab's title. */
export function HomeHeaderTitle() {
  return (
    <Image source={logo} alt={NativeConfig.APP_NAME} contentFit="contain" style={styles.picture} />
  );
}

const styles = StyleSheet.create({ picture: { width: 160, height: 28 } });
