import { apiPath } from '../../api/apiPath';
import type { TableRequest } from '../../api/requestActions';
import type { AppDispatch } from '../../store/store';
import type { Apart } from '../../tables/keptApart';
import type { MembersActions } from '../../tables/members';

const PAGINATION_LIMIT = 25;

export const membersLoad = (externalId: string) => `members ${externalId}`;

export const resetMember = (externalId: string) => ({
  type: 'RESET_MEMBERS',
  meta: { of: externalId },
});

type Manner = {
  refresh?: boolean;
  /** The page takes the place of all that is listed, once it has come. */
  replaces?: boolean;
};

export function getMembers(externalId: string, page: number, { refresh, replaces }: Manner = {}) {
  const meta = { of: externalId };
  const request: TableRequest<MembersActions, Apart> = {
    url: apiPath`/spheres/${externalId}/members`,
    method: 'GET',
    params: { page, limit: PAGINATION_LIMIT },
    types: {
      start: 'MEMBERS_LOADING_START',
      success: replaces ? ['RESET_MEMBERS', 'ADD_MEMBERS'] : 'ADD_MEMBERS',
      error: 'MEMBERS_LOADING_ERROR',
      refresh: { type: 'MEMBER_REFRESH_STOP', meta },
    },
    meta: { ...meta, load: membersLoad(externalId), currentPage: page, refresh },
  };
  return (dispatch: AppDispatch) => {
    if (refresh) dispatch({ type: 'MEMBER_REFRESH_START', meta });
    return dispatch(request);
  };
}
