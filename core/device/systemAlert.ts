import { Alert } from 'react-native';

export type SystemAlertButton = {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
};

/** The phone's own alert. Pressing outside it counts as its cancel button, or as its only one. */
export function showSystemAlert(title: string, message: string, buttons: SystemAlertButton[]) {
  const cancel = buttons.find(({ style }) => style === 'cancel') ?? buttons[0];
  Alert.alert(title, message, buttons, { cancelable: true, onDismiss: cancel?.onPress });
}
