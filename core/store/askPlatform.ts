import { bearer } from '../api/appRequestHeaders';
import { callApi } from '../api/callApi';
import { DomainError } from '../api/errors';
import { latestAnswer } from '../api/latestAnswer';
import type { ApiCallAction } from '../api/requestActions';
import { sendInSession } from '../session/sendWithToken';
import type { AppDispatch, RootState } from './store';

export type Question = Pick<ApiCallAction, 'url' | 'method' | 'params'>;

/**
 * A request whose answer no table keeps, such as a search. It passes the session check like any
 * other, and ends with the answer's result, a `DomainError` or a `NetworkError`.
 */
export function askPlatform<Result>({ url, method, params }: Question, signal?: AbortSignal) {
  return async (dispatch: AppDispatch, getState: () => RootState) => {
    const answer = await sendInSession({ dispatch, getState }, url, (accessToken) => {
      const send = () => callApi<Result>(url, params, bearer(accessToken), method, signal);
      return method === 'GET' ? latestAnswer(send) : send();
    });
    if (answer?.error) throw new DomainError(answer.error);
    return answer?.result;
  };
}
