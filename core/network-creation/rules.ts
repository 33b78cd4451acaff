import type { OrgEntity } from '../tables/orgs';
import type { NetworkCreationData } from './types';

const NAME_MAX_LENGTH = 50;
const DESCRIPTION_MAX_LENGTH = 256;

const CONST_OPT_PUBLIC_SPHERES = 85;
const CONST_OPT_SPHERE_VALIDATION = 88;

/** These three give the catalogue key of what is wrong with a text. */
export const optionalNameError = (name: string) =>
  name.length > NAME_MAX_LENGTH ? 'error-name-too-long' : undefined;

export const nameError = (name: string) =>
  name.trim() === '' ? 'mandatory-field' : optionalNameError(name);

export const descriptionError = (description: string) =>
  description.length > DESCRIPTION_MAX_LENGTH ? 'error-description-too-long' : undefined;

/** An organization that was chosen earlier in the run counts only while the sphere goes into one. */
export const getTargetOrgId = ({ hasOrg, orgId }: NetworkCreationData) =>
  hasOrg ? orgId : undefined;

type Org = Pick<OrgEntity, 'admin' | 'options'> | null;

export function canCreatePublicSphere(org: Org) {
  return Boolean(org?.admin || (org?.options?.[CONST_OPT_PUBLIC_SPHERES] ?? true));
}

export function needsManagerValidation(org: Org) {
  return Boolean(org?.options?.[CONST_OPT_SPHERE_VALIDATION]) && !org?.admin;
}
