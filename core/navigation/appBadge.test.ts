import { AppState, type AppStateStatus } from 'react-native';
import { updateBadge } from '../device/notifications/badge';
import { createAppStore } from '../store/store';
import { keepAppBadge } from './appBadge';

jest.mock('../device/notifications/badge', () => ({ updateBadge: jest.fn() }));

test('the icon follows the unread count, and gets it again after the background', () => {
  let change = (_: AppStateStatus) => {};
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    change = listener as typeof change;
    return { remove: () => {} };
  });
  const store = createAppStore();
  const stop = keepAppBadge(store);
  store.dispatch({ type: 'SUCCESS_NEWS', payload: { news: {}, total: 5 } });
  store.dispatch({ type: 'DECREMENT_NEWS', payload: { sphereExtId: 'abc', nb: 1 } });
  store.dispatch({ type: 'ANYTHING_ELSE' });
  change('background');
  change('active');
  stop();
  expect(jest.mocked(updateBadge as (count: number) => void).mock.calls.flat()).toEqual([
    0, 5, 4, 4,
  ]);
});
