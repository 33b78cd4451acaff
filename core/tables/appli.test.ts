/*
 * Folds short sequences of actions through the app-wide reducer and checks how errors replace each
 * other and are cleared, and what a sign-out leaves behind.
 */
import { appActions, appli, miscActions } from './appli';

type Action = { type: string; [field: string]: unknown };
/**
 * The unknown action type makes the reducer return its initial state, and the given actions are
 * then applied to it in order.
 */
const after = (...actions: Action[]) =>
  actions.reduce<ReturnType<typeof appli>>(appli, appli(undefined, { type: '' }));

test.each<[Action, string]>([
  [{ type: 'API_NO_CONNECTION' }, 'no-connexion'],
  [{ type: 'MQTT_ERROR' }, 'mqtt-disconnected'],
  [{ type: 'API_ERROR', payload: { code: 12, message: 'refused' } }, 'refused'],
  [{ type: 'API_ERROR', payload: { error: 'User is not connected' } }, 'User is not connected'],
])('%j is the last error until it is cleared', (action, message) => {
  // The MQTT failure comes first, so the other cases also show that a later error replaces an
  // earlier one.
  const failed = after({ type: 'MQTT_ERROR' }, action);
  expect(failed.error?.message).toBe(message);
  expect(appli(failed, miscActions.clearError()).error).toBe(null);
});

test('a sign-out forgets the link and ends with a loaded store, also when it fails', () => {
  const signedOut = after(
    { type: 'persist/REHYDRATE' },
    appActions.deeplinkRegistered({ url: 'nivora://invitation/1' }),
    appActions.dataReset(),
  );
  expect(signedOut).toMatchObject({ isLoaded: false, deeplink: null });
  expect(appli(signedOut, { type: 'auth/loggedOutAsync/rejected' }).isLoaded).toBe(true);
});
