import {
  configureStore,
  type Store,
  type ThunkDispatch,
  type UnknownAction,
} from '@reduxjs/toolkit';
import { testPlatform } from '../api/networkManager';
import type { ApiCallAction } from '../api/requestActions';
import { credentialStore } from '../device/storage/credentials';
import { keyValueStore } from '../device/storage/keyValueStore';
import { createMemoryStore } from '../device/storage/memoryStore';
import { detectNetwork } from './detectNetwork';
import {
  apiCallMiddleware,
  checkConnectionMiddleware,
  namedMiddleware,
  redirectMiddleware,
} from './dispatchChain';
import { offlineActions } from './outbox';
import { startSending } from './outboxSender';
import { type Device, openSavedState } from './persistence/persistence';
import { type RootState, rootReducer } from './rootReducer';

export type { RootState } from './rootReducer';

/** Takes request actions too, which need no type. */
export type AppDispatch = ThunkDispatch<RootState, undefined, UnknownAction> &
  ((action: ApiCallAction) => unknown);

/** Work that is handed the store when it is dispatched. */
export type Thunk = (dispatch: AppDispatch, getState: () => RootState) => unknown;

export type AppStore = Omit<Store<RootState>, 'dispatch'> & { dispatch: AppDispatch };

type Options = Partial<Device> & {
  detectNetwork?: typeof detectNetwork;
  testPlatform?: typeof testPlatform;
};

function createMemoryCredentials() {
  let text = '';
  return {
    get: () => text,
    set: (next: string) => {
      text = next;
    },
  };
}

/**
 * Makes a store and restores what its device holds. Without a device it starts empty, keeps nothing
 * and is offline until told otherwise.
 */
export function createAppStore(options: Options = {}): AppStore {
  const { storage = createMemoryStore(), credentials = createMemoryCredentials() } = options;
  const initial = rootReducer(undefined, { type: 'store/created' });
  const { restored, keepSaved } = openSavedState(initial, { storage, credentials });
  const store = configureStore({
    reducer: rootReducer,
    preloadedState: restored,
    devTools: false,
    middleware: (getDefaultMiddleware) =>
      getDefaultMiddleware({
        serializableCheck: false,
        immutableCheck: { warnAfter: 128 },
      }).concat(redirectMiddleware, namedMiddleware, checkConnectionMiddleware, apiCallMiddleware),
  });
  keepSaved(store);
  startSending(store, options.testPlatform ?? (async () => true));
  if (options.detectNetwork) detectWhileSignedIn(store, options.detectNetwork);
  store.dispatch(offlineActions.hydrate());
  return store;
}

/** A session that is restored or begins is what first needs the network. */
function detectWhileSignedIn(store: AppStore, detect: typeof detectNetwork) {
  const stopWaiting = store.subscribe(() => {
    if (!store.getState().auth.isConnected) return;
    stopWaiting();
    detect((online) => store.dispatch(offlineActions.changeOnlineStatus(online)));
  });
}

export const store = createAppStore({
  storage: keyValueStore,
  credentials: credentialStore,
  detectNetwork,
  testPlatform,
});
