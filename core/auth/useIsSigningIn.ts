import { selectIsLoading } from '../session/auth';
import { selectIsFetchingPurgatory } from '../session/purgatory';
import { useAppSelector } from '../store/hooks';

/** True from the press until the platform has said where the user is let in. */
export function useIsSigningIn(): boolean {
  const isLoading = useAppSelector(selectIsLoading);
  const isChecking = useAppSelector(selectIsFetchingPurgatory);
  return isLoading || isChecking;
}
