import { Networking } from 'react-native';

/** Signs out of the web pages that were opened inside the app. On Android its own requests share their cookies. */
export function clearWebData() {
  Networking.clearCookies(() => undefined);
}
