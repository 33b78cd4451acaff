import { type AuthState, selectIsLoading } from '../session/auth';
import { type PurgatoryState, selectIsFetchingPurgatory } from '../session/purgatory';
import { useAppSelector } from '../store/hooks';

/** True from the press until the platform has said where the user is let in. */
export const selectIsSigningIn = (state: { auth: AuthState; purgatory: PurgatoryState }) =>
  selectIsLoading(state) || selectIsFetchingPurgatory(state);

export const useIsSigningIn = () => useAppSelector(selectIsSigningIn);
