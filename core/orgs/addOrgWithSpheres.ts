import type { StoreTools } from '../api/requestActions';
import { addSphere } from '../spheres/requests';
import { listOf } from '../tables/entityTable';

export type CreatedOrg = {
  id: number;
  spheres?: { external_id: string; name: string; is_global?: boolean }[] | null;
};

const addOrg = (org: object, id: number) => ({ type: 'CREATE_ORG', payload: { id, org } });

/** An organization that was just created. Its spheres join the user's others, one by one. */
export const addOrgWithSpheres = (org: CreatedOrg) => (dispatch: StoreTools['dispatch']) => {
  const spheres = listOf(org.spheres);
  dispatch(addOrg({ ...org, spheres: spheres.map((sphere) => sphere.external_id) }, org.id));
  for (const sphere of spheres) dispatch(addSphere(sphere));
};
