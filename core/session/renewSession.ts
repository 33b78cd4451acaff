import type { Dispatchable } from '../api/requestActions';
import { type AuthState, connectionCheckedAsync, hasValidConnectionInfos } from './auth';
import { willExpireOrIsExpired } from './connectionCheck';

type Tools = { dispatch: (action: Dispatchable) => unknown; getState: () => { auth: AuthState } };

/**
 * Checks the session for what is about to be sent, and says whether its token can be used: the
 * platform would take an expired one for the end of the session. One that has just been renewed is
 * good, whatever the phone's clock says.
 */
export async function renewSession({ dispatch, getState }: Tools, path: string): Promise<boolean> {
  const { accessToken } = getState().auth;
  await dispatch(connectionCheckedAsync({ beforeThunk: path }));
  const { auth } = getState();
  const isRenewed = auth.accessToken !== accessToken;
  return (
    hasValidConnectionInfos({ auth }) &&
    (isRenewed || !willExpireOrIsExpired(auth.expirationTimestamp, 0))
  );
}
