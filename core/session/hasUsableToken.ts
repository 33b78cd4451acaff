import type { StoreTools } from '../api/requestActions';
import { connectionCheckedAsync, willExpireOrIsExpired } from './connectionCheck';
import { hasValidConnectionInfos, sessionOf } from './sessionRecord';

/**
 * Checks the session for what is about to be sent, and says whether its token can be used. One that
 * has just been renewed is good, whatever the phone's clock says.
 */
export async function hasUsableToken(
  { dispatch, getState }: StoreTools,
  path: string,
): Promise<boolean> {
  const check = await dispatch(connectionCheckedAsync({ beforeThunk: path }));
  const isRenewed = connectionCheckedAsync.fulfilled.match(check) && check.payload;
  const auth = sessionOf(getState());
  return (
    hasValidConnectionInfos({ auth }) &&
    (isRenewed || !willExpireOrIsExpired(auth.expirationTimestamp, 0))
  );
}
