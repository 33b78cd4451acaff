import { apiPath } from '../../api/apiPath';
import type { StoredError } from '../../api/errors';
import { type ApiCallAction, getDefaultTypes, redirect } from '../../api/requestActions';
import type { RootState } from '../../store/rootReducer';
import type { Thunk } from '../../store/store';
import type { LeaveOrgAction } from '../../tables/entityTable';
import type { OrgEntity } from '../../tables/orgs';
import { fetchOrg } from '../requests';
import { getOrgSelector } from '../selectors';

export const orgLoad = (id: number) => `organization ${id}`;
export const leavingOrg = (id: number) => `leave organization ${id}`;
export const appointingInOrg = (id: number) => `appoint in organization ${id}`;

/** The portal and its first tab ask at the same moment: one request serves both. */
export function loadOrg(id: number): Thunk {
  return (dispatch, getState) => {
    if (getState().loads[orgLoad(id)] === 'running') return;
    const request = fetchOrg(id);
    dispatch({ ...request, meta: { ...request.meta, load: orgLoad(id) } });
  };
}

/** What the phone holds of an organization. Its record doesn't name the spheres entered since it came. */
function getContent({ spheres, trunes }: RootState, org: OrgEntity): LeaveOrgAction['meta'] {
  const entered = spheres.allIds.filter((id) => spheres.byId[id]?.org_id === org.id);
  const spheresExtId = [...new Set([...(org.spheres ?? []), ...entered])];
  const trunesId = spheresExtId.flatMap((id) => spheres.byId[id]?.trunes ?? []);
  const posts = trunesId.flatMap((id) => trunes.byId[id] ?? []);
  return {
    spheresExtId,
    trunesId,
    commentsId: posts.flatMap(({ comments }) => comments ?? []),
    tasksId: posts.flatMap(({ task }) => task ?? []),
    eventsId: posts.flatMap(({ event }) => event ?? []),
    bidsId: posts.flatMap(({ bid }) => bid ?? []),
  };
}

export function leave(
  id: number,
  onLeft: () => void,
  onRefused: (refusal: StoredError) => void,
): Thunk {
  return (dispatch, getState) => {
    const org = getOrgSelector(getState(), { orgId: id });
    if (!org) return;
    dispatch({
      url: apiPath`/organizations/${id}/leave`,
      method: 'PUT',
      types: {
        success: ['LEAVE_ORG_SUCCESS', ...redirect(onLeft)],
        error: (refusal: StoredError) => () => onRefused(refusal),
      },
      meta: {
        id,
        ...getContent(getState(), org),
        press: leavingOrg(id),
        showsOwnFailure: 'refusal',
      },
    });
  };
}

/** Makes a member an administrator. */
export function setAdmin(
  { orgId, login }: { orgId: number; login: string },
  after: () => void,
): ApiCallAction {
  const types = getDefaultTypes('ORG_SET_ADMIN');
  return {
    url: '/org/set_admin',
    method: 'POST',
    params: { org_id: orgId, login },
    types: { ...types, success: [types.success, ...redirect(after)] },
    meta: { press: appointingInOrg(orgId) },
  };
}
