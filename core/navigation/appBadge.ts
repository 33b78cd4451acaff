import { AppState } from 'react-native';
import { updateBadge } from '../device/notifications/badge';
import { selectTotalNews } from '../session/account';
import type { AppStore } from '../store/store';

/** Keeps the unread count on the app's icon. Gives the function that ends it. */
export function keepAppBadge(store: AppStore) {
  let shown: number | undefined;
  const show = () => {
    const total = selectTotalNews(store.getState());
    if (total !== shown) updateBadge?.(total);
    shown = total;
  };
  // In the background, push messages have set a number of their own.
  const foreground = AppState.addEventListener('change', (state) => {
    if (state !== 'active') return;
    shown = undefined;
    show();
  });
  const unsubscribe = store.subscribe(show);
  show();
  return () => {
    foreground.remove();
    unsubscribe();
  };
}
