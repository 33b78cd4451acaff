/*
 * Builds the action that posts a request to join; `onSuccess` is listed behind the success type,
 * and a failure has no callback.
 */
import { type ApiCallAction, RequestMethod, redirect } from '../api/requestActions';

const REQUEST_ORG_JOIN = 'REQUEST_ORG_JOIN';

/** Asks an organization for an invitation, without an account. */
export function requestOrgJoin(
  body: { org_id: number } & Record<string, unknown>,
  onSuccess: () => void,
): ApiCallAction {
  // The press is named after the organization: ids 7 and 8 give 'request to join 7' and 'request
  // to join 8'.
  return {
    type: 'API_CALL',
    url: '/workflow/request_org_join',
    method: RequestMethod.POST,
    params: body,
    doNotCheck: true,
    types: {
      success: [`${REQUEST_ORG_JOIN}_SUCCESS`, ...redirect(onSuccess)],
      error: `${REQUEST_ORG_JOIN}_ERROR`,
    },
    meta: { press: `request to join ${body.org_id}` },
  };
}
