/*
 * Builds the request for a family's next page of spheres. Its press key names both family and
 * organization, so the footer of one group doesn't show the loading of another.
 */
import { type ApiCallAction, getDefaultTypes } from '../../../api/requestActions';
import type { FamilyKey } from '../../../tables/families';

export const familyPage = (orgId: number, key: FamilyKey) => `spheres of family ${key} in ${orgId}`;

type Params = { id: FamilyKey; org_id: number; last_external_id: string };

/** The spheres of a family after the last one shown. */
export const fetchFamilySpheres = (place: string, params: Params): ApiCallAction => ({
  url: '/family/spheres',
  method: 'GET',
  params,
  types: getDefaultTypes(`FETCH_FAMILY_SPHERES_${params.id}`),
  meta: { familyId: params.id, of: place, press: familyPage(params.org_id, params.id) },
});
