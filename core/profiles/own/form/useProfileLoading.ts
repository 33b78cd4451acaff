/*
 * Loads what a profile's form needs, in a fixed order: first the template, then either the stored
 * data or, for a new profile that the platform lacks, a first save that creates it. Progress is
 * read from the store under one load name. The load runs on mount, again when the connection
 * returns after a failure, and whenever the caller asks.
 */
import { useRef } from 'react';
import { useConfigContext } from '../../../config/ConfigProvider';
import { useTranslationContext } from '../../../i18n/TranslationProvider';
import { fetchRoles } from '../../../orgs/requests';
import { useAppDispatch, useAppStore } from '../../../store/hooks';
import { press } from '../../../store/press';
import { useWhenConnected } from '../../../store/reachability';
import { useLoad } from '../../../store/useLoad';
import { isOrganizationProfileEntity, type ProfileOwner } from '../../../tables/profilesV2';
import { showFailure } from '../../../ui/dialogs/showFailure';
import { useMount } from '../../../ui/hooks/useMount';
import { fetchProfile, fetchProfileTemplate, ownProfileName } from '../requests';
import { saveProfile } from '../saveProfile';
import { isProfileCreated, isTemplateLoadedSelector } from '../selectors';

/** Reads a profile's template and then its data, or creates it when it is new. Returns another try. */
export function useProfileLoading(owner: ProfileOwner, isNew: boolean) {
  const { t } = useTranslationContext();
  const { locale } = useConfigContext().config.native;
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const name = ownProfileName(owner);
  const { failure } = useLoad(name);
  // A ref, because a load that is still waiting must see at once that the form has closed.
  const isOpen = useRef(false);

  const load = async () => {
    // Read afresh after each wait, since the value from before a request would be out of date.
    const stand = () => store.getState().loads[name];
    await dispatch(fetchProfileTemplate(owner, locale));
    if (isOpen.current && stand() === 'done') {
      if (isNew && !isProfileCreated(store.getState(), owner)) {
        // Without edits, the save sends the template's own values.
        return press(name, () => dispatch(saveProfile(new Map(), owner, locale)));
      }
      await dispatch(fetchProfile(owner, locale));
    }
    // A form without fields has room for the reason itself.
    const outcome = stand();
    const hasFields = isTemplateLoadedSelector(store.getState(), owner);
    if (isOpen.current && hasFields && typeof outcome === 'object') showFailure(outcome, t);
  };

  useMount(() => {
    isOpen.current = true;
    load();
    if (isOrganizationProfileEntity(owner.entity)) dispatch(fetchRoles(owner.entity.id));
    return () => {
      isOpen.current = false;
    };
  });
  // Only a failed load is repeated; one that succeeded is left alone.
  useWhenConnected(() => {
    if (failure) load();
  });
  return load;
}
