import type { StoreTools } from '../api/requestActions';
import { type AuthState, connectionCheckedAsync, hasValidConnectionInfos } from './auth';
import { willExpireOrIsExpired } from './connectionCheck';

/**
 * Checks the session for what is about to be sent, and says whether its token can be used: the
 * platform would take an expired one for the end of the session. One that has just been renewed is
 * good, whatever the phone's clock says.
 */
export async function hasUsableToken(
  { dispatch, getState }: StoreTools<{ auth: AuthState }>,
  path: string,
): Promise<boolean> {
  const check = await dispatch(connectionCheckedAsync({ beforeThunk: path }));
  const isRenewed = connectionCheckedAsync.fulfilled.match(check) && check.payload;
  const { auth } = getState();
  return (
    hasValidConnectionInfos({ auth }) &&
    (isRenewed || !willExpireOrIsExpired(auth.expirationTimestamp, 0))
  );
}
