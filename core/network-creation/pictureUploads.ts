/*
 * Uploads the picture picked for a sphere or an organization, then fetches that entity again so
 * that the store learns of the change. The two exported functions return the same thunk and differ
 * only in upload path, target and reload request.
 */
import type { ApiCallAction } from '../api/requestActions';
import type { UploadTarget } from '../api/uploads';
import type { Picked } from '../device/files/picked';
import { fetchOrg } from '../orgs/requests';
import { currentEpoch } from '../session/sessionEpoch';
import { fetch as fetchSphere } from '../spheres/requests';
import { releasePicked } from '../store/pickedFiles';
import { press } from '../store/press';
import type { AppDispatch, RootState } from '../store/store';
import { uploadFile } from '../store/uploadFile';

/** Nobody waits for it, and nothing is tried again: a picture that fails shows one banner. */
function uploadEntityLogo(
  path: string,
  target: UploadTarget,
  picture: Picked,
  reload: ApiCallAction,
) {
  // The reload's url is part of the press name, so uploads for different entities don't share one.
  return (dispatch: AppDispatch, getState: () => RootState) =>
    press(`picture of ${reload.url}`, async () => {
      // Read before the wait and compared after it: if the session changed meanwhile, the reload
      // isn't dispatched into the new one.
      const epoch = currentEpoch();
      const isStored = await uploadFile({ dispatch, getState }, path, target, picture).then(
        () => true,
        () => false,
      );
      // The outcome was reduced to a boolean so that the file is released after a failure too,
      // before the throw tells press about it.
      releasePicked([picture]);
      if (!isStored) throw new Error('upload');
      if (epoch === currentEpoch()) dispatch(reload);
    });
}

export const uploadSphereImage = (externalId: string, picture: Picked) =>
  uploadEntityLogo('/upload/sphereimage', { externalId }, picture, fetchSphere(externalId));

export const uploadOrgLogo = (orgId: number, picture: Picked) =>
  uploadEntityLogo('/upload/logo_organization', { orgId }, picture, fetchOrg(orgId));
