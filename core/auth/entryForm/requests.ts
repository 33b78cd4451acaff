/*
 * Builds the API calls that read an organization's entry form, read the replies to it and post an
 * answer. The first function returns a plain action, while the other two return functions to be
 * dispatched, which lets them drop out before any call when an id is missing. Callbacks travel
 * inside the action's `types`, listed behind the default type of the outcome they wait for.
 */
import { apiPath } from '../../api/apiPath';
import type { StoredError } from '../../api/errors';
import {
  type ApiCallAction,
  getDefaultTypes,
  RequestMethod,
  type RequestParams,
  redirect,
} from '../../api/requestActions';
import type { OrgFormAnswer } from './answers';

export type AnswerBody = { answers: OrgFormAnswer[] };

/**
 * Handed to `afterFailure` when the connection is lost, so that the caller gets the same shape as
 * for a refusal.
 */
const LOST: StoredError = { name: 'NetworkError', message: 'no-connexion' };

export function fetchOrgForm(
  orgId: number,
  formId: number,
  afterFetch?: () => void,
): ApiCallAction {
  const types = getDefaultTypes('FETCH_ORG_FORM');
  return {
    type: 'API_CALL',
    url: apiPath`organizations/${orgId}/forms/${formId}`,
    method: RequestMethod.GET,
    types: { ...types, success: [types.success, ...redirect(afterFetch)] },
    meta: { formId },
  };
}

/** What has been answered to the form. Nothing is asked for an unknown organization or form. */
export function fetchRepliesOrgForm(orgId?: number, formId?: number, params?: RequestParams) {
  return (dispatch: (action: ApiCallAction) => unknown) => {
    if (!orgId || !formId) return;
    dispatch({
      type: 'API_CALL',
      url: apiPath`organizations/${orgId}/forms/${formId}/replies`,
      method: RequestMethod.GET,
      params,
      types: getDefaultTypes('FETCH_REPLIES_ORG_FORM'),
      meta: { formId },
    });
  };
}

/** `afterFailure` is told a refusal or a lost connection. */
export function answerOrgForm(
  orgId: number | undefined,
  formId: number | undefined,
  params: AnswerBody,
  afterAnswer?: () => void,
  afterFailure?: (failure: StoredError) => void,
) {
  return (dispatch: (action: ApiCallAction) => unknown) => {
    // An id of 0 counts as missing too. Neither callback is called then, and the dispatch gives
    // back undefined.
    if (!orgId || !formId) return;
    const { start, success, error } = getDefaultTypes('ANSWER_ORG_FORM');
    return dispatch({
      type: 'API_CALL',
      url: apiPath`organizations/${orgId}/forms/${formId}/replies`,
      method: RequestMethod.POST,
      params,
      types: {
        start,
        success: [success, ...redirect(afterAnswer)],
        error: [error, (failure: StoredError) => () => afterFailure?.(failure)],
        noConnection: [{ type: 'API_NO_CONNECTION' }, ...redirect(() => afterFailure?.(LOST))],
      },
      meta: { params, formId },
    });
  };
}
