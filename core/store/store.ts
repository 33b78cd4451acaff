import { configureStore } from '@reduxjs/toolkit';
import { rootReducer } from './rootReducer';

export type { RootState } from './rootReducer';

/** Makes a store of its own, as the app's one is made. */
export function createAppStore() {
  return configureStore({
    reducer: rootReducer,
    devTools: false,
    middleware: (getDefaultMiddleware) =>
      getDefaultMiddleware({ serializableCheck: false, immutableCheck: { warnAfter: 128 } }),
  });
}

export type AppStore = ReturnType<typeof createAppStore>;
export type AppDispatch = AppStore['dispatch'];

export const store: AppStore = createAppStore();
