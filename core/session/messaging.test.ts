import { messaging, messagingActions } from './messaging';

const { pending, fulfilled } = messagingActions.deviceRegisteredAsync;

test('of two registrations at once, the first one counts', () => {
  const state = [
    pending('first', { fcmToken: 'one' }),
    pending('second', { fcmToken: 'two' }),
    fulfilled(undefined, 'second', { fcmToken: 'two' }),
  ].reduce(messaging, undefined);
  expect(state).toMatchObject({ loading: 'pending', fcmToken: null });
  expect(messaging(state, fulfilled(undefined, 'first', { fcmToken: 'one' }))).toEqual({
    loading: 'idle',
    fcmToken: 'one',
  });
});
