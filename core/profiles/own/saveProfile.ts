import type { UploadTarget } from '../../api/uploads';
import type { Picked } from '../../device/files/picked';
import { utilLog } from '../../device/logging';
import { currentEpoch } from '../../session/sessionEpoch';
import type { AppDispatch, RootState } from '../../store/store';
import { uploadFile } from '../../store/uploadFile';
import { ProfileItemExternalId } from '../../tables/profileItems';
import {
  isOrganizationProfileEntity,
  isSphereProfileEntity,
  type ProfileOwner,
} from '../../tables/profilesV2';
import { type Edits, getDirtyItemValues, getItemValues, isPicked } from './form/formValues';
import {
  fetchMyProfiles,
  fetchProfile,
  MY_PROFILES_LOAD,
  ownProfileName,
  renewRunningList,
  updateProfileItems,
} from './requests';
import { getProfileSelector, isProfileCreated } from './selectors';

/**
 * Saves a form's edits, and creates the profile where the platform lacks it. Ends with the names of the
 * picked files that couldn't be sent and were left out, or with nothing when nothing was saved.
 */
export function saveProfile(edits: Edits, owner: ProfileOwner, locale: string) {
  return async (dispatch: AppDispatch, getState: () => RootState) => {
    const epoch = currentEpoch();
    const isOver = () => epoch !== currentEpoch();

    if (!isProfileCreated(getState(), owner)) {
      // A template's blanks would wipe a profile that was created elsewhere meanwhile.
      await dispatch(fetchMyProfiles(locale));
      const stand = getState().loads[MY_PROFILES_LOAD];
      if (typeof stand === 'object') throw stand;
      if (stand !== 'done' || isOver()) return undefined;
    }

    const values = new Map(edits);
    const unsent: string[] = [];
    for (const [name, value] of edits) {
      if (!isPicked(value)) continue;
      const url = await dispatch(
        name === ProfileItemExternalId.AVATAR
          ? upload('/upload/avatar', targetOf(owner), value)
          : upload('/upload/file', {}, value),
      );
      if (isOver()) return undefined;
      if (url) values.set(name, url);
      else {
        values.delete(name);
        unsent.push(name);
      }
    }

    const items = getProfileSelector(getState(), owner)?.items ?? [];
    const getValues = isProfileCreated(getState(), owner) ? getDirtyItemValues : getItemValues;
    const sent = getValues(values, items);
    if (Object.keys(sent).length === 0 && isProfileCreated(getState(), owner)) return unsent;

    let isSaved = false;
    await dispatch(
      updateProfileItems(sent, owner, locale, () => {
        isSaved = true;
        dispatch(renewRunningList(locale));
        const isReading = getState().loads[ownProfileName(owner)] === 'running';
        if (isReading) dispatch(fetchProfile(owner, locale));
      }),
    );
    return isSaved ? unsent : undefined;
  };
}

function targetOf({ entity }: ProfileOwner): UploadTarget {
  if (isSphereProfileEntity(entity)) return { external_id: entity.external_id };
  return isOrganizationProfileEntity(entity) ? { org_id: entity.id } : {};
}

/** Ends with the file's address on the platform, or without one when it didn't get there. */
function upload(path: string, target: UploadTarget, file: Picked) {
  return async (dispatch: AppDispatch, getState: () => RootState) => {
    try {
      const sent = { ...file, type: file.mime };
      return (await uploadFile({ dispatch, getState }, path, target, sent))?.url;
    } catch (failure) {
      utilLog('profile').error('UPLOAD ERROR', failure);
      return undefined;
    }
  };
}
