import { Linking } from 'react-native';

/** Whether some app of the phone takes the address. */
export const canOpenUrl = (address: string): Promise<boolean> => Linking.canOpenURL(address);

/** Hands the address to the app that takes it. */
export const openUrl = (address: string): Promise<unknown> => Linking.openURL(address);

/** Shows this app's page in the phone's settings. */
export const openAppSettings = (): Promise<void> => Linking.openSettings();
