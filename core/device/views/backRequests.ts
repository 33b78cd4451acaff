import { BackHandler } from 'react-native';

/** Android's back button. Whoever asked last is told, and nobody else. */
export function listenToBackRequests(onBack: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    onBack();
    return true;
  });
  return () => subscription.remove();
}
