import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';
import { NativeConfig } from '../core/config/nativeConfig';
import logo from './pictures/logo-header.png';

/** Heads the admission screens. */
export function Logo() {
  return (
    <Image source={logo} alt={NativeConfig.APP_NAME} contentFit="contain" style={styles.picture} />
  );
}

const styles = StyleSheet.create({ picture: { alignSelf: 'center', width: 200, height: 100 } });
