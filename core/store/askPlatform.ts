import { bearer } from '../api/appRequestHeaders';
import { callApi } from '../api/callApi';
import { DomainError, NetworkError, SESSION_OVER } from '../api/errors';
import type { ApiCallAction } from '../api/requestActions';
import { loggedOutAsync } from '../session/auth';
import { hasUsableToken } from '../session/hasUsableToken';
import type { AppDispatch, RootState } from './store';

export type Question = Pick<ApiCallAction, 'url' | 'method' | 'params'>;

/**
 * A request whose answer no table keeps, such as a search. It passes the session check like any
 * other, and ends with the answer's result, a `DomainError` or a `NetworkError`.
 */
export function askPlatform<Result>({ url, method, params }: Question, signal?: AbortSignal) {
  return async (dispatch: AppDispatch, getState: () => RootState) => {
    const canSend = await hasUsableToken({ dispatch, getState }, url);
    if (!canSend) throw new NetworkError(new Error('no-connexion'), url);
    const { accessToken } = getState().auth;
    const answer = await callApi<Result>(url, params, bearer(accessToken), method, signal);
    if (!answer?.error) return answer?.result;
    const isOwnSession = getState().auth.accessToken === accessToken;
    if (answer.error.code === SESSION_OVER && isOwnSession)
      await dispatch(loggedOutAsync({ byPlatform: true }));
    throw new DomainError(answer.error);
  };
}
