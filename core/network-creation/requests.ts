/*
 * Builds the requests that create a network, and the one that asks for the network types. Both
 * creations turn the wizard's record into params and go through one helper, which decides what an
 * answer means: a created entity is added to the store and then handed to onCreated, while a
 * refusal goes to onRefused, whether it came as a result or as a DomainError.
 */
import { apiPath } from '../api/apiPath';
import type { StoredError } from '../api/errors';
import type { ApiCallAction, Dispatchable, StoreTools } from '../api/requestActions';
import { addOrgWithSpheres, type CreatedOrg } from '../orgs/addOrgWithSpheres';
import { addSphere } from '../spheres/requests';
import { askPlatform } from '../store/askPlatform';
import { getTargetOrgId } from './rules';
import type { NetworkCreationData, NetworkTypes } from './types';

export const getNetworkTypes = () =>
  askPlatform<NetworkTypes>({ url: '/networks/types', method: 'POST' });

/** The press of every step that creates: one creation runs at a time. */
export const CREATING = 'network creation';

const HISTORY_OPTION = 1;
const PORTAL_OPTION = 9;
const Portal = { SHOWN: 2, HIDDEN: 3 };

type Refusal = { code: number; message: string };
type OnRefused = (message: string) => void;

/** The platform sends some refusals of a creation as its `result`. */
function isErrorData(result: unknown): result is Refusal {
  // A null result becomes an empty object, so that destructuring doesn't throw and the check
  // simply gives false.
  const { code, message } = (result ?? {}) as Partial<Refusal>;
  return typeof code === 'number' && typeof message === 'string';
}

/** Without an answer neither function is called, and the press says so. */
function creation<Created>(
  request: Pick<ApiCallAction, 'url' | 'params'>,
  add: (created: Created) => Dispatchable,
  onCreated: (created: Created) => void,
  onRefused: OnRefused,
): ApiCallAction {
  const success = (result: Created | Refusal) => (dispatch: StoreTools['dispatch']) => {
    // This must come before add, or a refusal would be put into the store as if it were an entity.
    if (isErrorData(result)) return onRefused(result.message);
    dispatch(add(result));
    onCreated(result);
  };
  const error = (failure: StoredError) => () => {
    if (failure.name === 'DomainError') onRefused(failure.message);
  };
  return {
    ...request,
    method: 'POST',
    types: { success, error },
    meta: { press: CREATING, showsOwnFailure: 'refusal' },
  };
}

export function createSphere(
  record: NetworkCreationData,
  onCreated: (sphere: { external_id: string }) => void,
  onRefused: OnRefused,
) {
  // With hasOrg true and orgId 7 the url is /organizations/7/spheres; with hasOrg false the same
  // orgId is ignored and the url is /spheres.
  const orgId = getTargetOrgId(record);
  const url = orgId === undefined ? '/spheres' : apiPath`/organizations/${orgId}/spheres`;
  // Unanswered questions get their defaults here. History is off unless set, and the portal option
  // is HIDDEN (3) only for an isSphereVisible of exactly false, so undefined sends SHOWN (2).
  const params = {
    name: record.sphereName ?? '',
    description: record.sphereDescription,
    color: record.sphereColor,
    size: record.sizeId,
    usage: record.usageId,
    public: record.isPublicSphere,
    options: {
      [HISTORY_OPTION]: record.isHistoryVisible ?? false,
      [PORTAL_OPTION]: record.isSphereVisible === false ? Portal.HIDDEN : Portal.SHOWN,
    },
  };
  return creation({ url, params }, addSphere, onCreated, onRefused);
}

export function createOrgWithSpheres(
  record: NetworkCreationData,
  onCreated: (org: CreatedOrg) => void,
  onRefused: OnRefused,
) {
  // The usage id is sent as `type` here, whereas createSphere sends it as `usage`.
  const params = {
    name: record.orgName ?? '',
    color: record.orgColor,
    type: record.usageId,
    size: record.sizeId,
    spheres: record.orgSpheres,
  };
  return creation({ url: '/organizations', params }, addOrgWithSpheres, onCreated, onRefused);
}
