import { setNotificationHandler } from 'expo-notifications';

// Unless told otherwise, the library shows what arrives while the app is open, with a sound.
setNotificationHandler(null);
