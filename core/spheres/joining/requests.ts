import { apiPath } from '../../api/apiPath';
import type { Question } from '../../store/askPlatform';

export const requestJoinSphere = (externalId: string | number, message: string): Question => ({
  url: apiPath`/spheres/${externalId}/requests`,
  method: 'POST',
  params: { message },
});

export const requestJoinOrg = (orgId: string | number, message: string): Question => ({
  url: apiPath`/organizations/${orgId}/requests`,
  method: 'POST',
  params: { message },
});

/** A public sphere takes anybody at once. */
export const addMember = (externalId: string): Question => ({
  url: '/sphere/addMember',
  method: 'POST',
  params: { sphere_id: externalId },
});
