import { apiPath } from '../api/apiPath';
import { type ApiCallAction, redirect } from '../api/requestActions';

type Id = number | string;

export const CHARTER = 'charter';

const load = (url: string): ApiCallAction => ({
  url,
  method: 'GET',
  types: {
    start: 'LOAD_CHARTER_START',
    success: 'LOAD_CHARTER_SUCCESS',
    error: 'LOAD_CHARTER_ERROR',
  },
  meta: { load: CHARTER },
});

export const getSphereCharter = (externalId: Id) => load(apiPath`/spheres/${externalId}/charters`);
export const getOrgCharter = (orgId: Id) => load(apiPath`/organizations/${orgId}/charters`);

export const resetCharter = () => ({ type: 'RESET_CHARTER' });

export const accepting = (noticeId: Id) => `charter ${noticeId}`;

/** Accepts the charter that a notice asks for. The notice is gone when `afterAccept` runs. */
export function acceptCharter(noticeId: Id, afterAccept?: () => void): ApiCallAction {
  return {
    url: '/charter/accept',
    method: 'POST',
    params: { id: Number.parseInt(String(noticeId), 10) },
    types: {
      start: 'ACCEPT_CHARTER_START',
      success: ['ACCEPT_CHARTER_SUCCESS', 'RESET_CHARTER', ...redirect(afterAccept)],
      error: 'ACCEPT_CHARTER_ERROR',
    },
    meta: { id: noticeId, press: accepting(noticeId) },
  };
}
