/*
 * Feeds hand-made thunk actions straight to the messaging reducer, so no store or request takes
 * part. One test overlaps two registrations and checks whose outcome is stored; the table replays
 * sign-outs and checks whether the mark for a stale token remains.
 */
import { messaging, messagingActions } from './messaging';

const { pending, fulfilled } = messagingActions.deviceRegisteredAsync;
const unregistering = messagingActions.deviceUnregisteredAsync;

test('of two registrations at once, the first one counts', () => {
  const state = [
    pending('first', { fcmToken: 'one' }),
    pending('second', { fcmToken: 'two' }),
    fulfilled(undefined, 'second', { fcmToken: 'two' }),
  ].reduce(messaging, undefined);
  // The reducer ignored the end of 'second', because 'first' still held `currentRequestId`; the
  // token 'two' is therefore not stored.
  expect(state).toMatchObject({ loading: 'pending', fcmToken: null });
  expect(messaging(state, fulfilled(undefined, 'first', { fcmToken: 'one' }))).toEqual({
    loading: 'idle',
    fcmToken: 'one',
  });
});

const device = { fcmToken: 'one', accessToken: 'a' };
/**
 * No token is stored, but the error alone raises the mark, and the end of the sign-out can't lower
 * it without a token.
 */
const lost = { fcmToken: null, accessToken: 'a', error: { name: 'NetworkError', message: '' } };
const tokenless = { fcmToken: 'one', accessToken: null };
const never = { fcmToken: null, accessToken: 'a' };
type Device = Parameters<typeof unregistering>[0];
const started = (arg: Device) => unregistering.pending('1', arg);
const ended = (arg: Device) => unregistering.fulfilled(undefined, '1', arg);

test.each([
  ['before the platform has answered', [started(device)], true],
  ['once it has', [started(device), ended(device)], undefined],
  ['after a registration that may have arrived', [started(lost), ended(lost)], true],
  ['of a session that had lost its token', [started(tokenless), ended(tokenless)], true],
  ['without any registration', [started(never), ended(never)], undefined],
  ['after another sign-out', [started(device), { type: 'appli/dataReset' }], true],
  ['with another token', [started(device), messagingActions.tokenGivenUp()], undefined],
])('the messages of who has signed out may still come: %s', (_, actions, isTokenStale) => {
  // Starting from undefined makes the reducer begin with its initial state.
  const state = (actions as Parameters<typeof messaging>[1][]).reduce(messaging, undefined);
  expect(state?.isTokenStale).toBe(isTokenStale);
});
