import type { StoreTools } from '../api/requestActions';
import { connectionCheckedAsync, isTokenUsable } from './connectionCheck';
import { sessionOf } from './sessionRecord';

/** Checks the session for what is about to be sent, and says whether its token can be used. */
export async function hasUsableToken(
  { dispatch, getState }: StoreTools,
  path: string,
): Promise<boolean> {
  await dispatch(connectionCheckedAsync({ beforeThunk: path }));
  return isTokenUsable(sessionOf(getState()));
}
