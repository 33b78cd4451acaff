/*
 * Reads the user's profiles from the store by their keys. The table can hold a template whose key
 * isn't among the ids yet, and that difference tells a profile being created from one that exists.
 */
import { createSelector } from '@reduxjs/toolkit';
import type { RootState } from '../../store/rootReducer';
import { getProfileKey, type ProfileOwner } from '../../tables/profilesV2';

export const getAllIds = ({ profilesV2 }: RootState) => profilesV2.data.allIds;
const getById = ({ profilesV2 }: RootState) => profilesV2.data.byId;

/** The profile, or the template of one that is being created. */
export const getProfileSelector = (state: RootState, owner: ProfileOwner) =>
  getById(state)[getProfileKey(owner)];

/** Whether the platform has the profile. */
export const isProfileCreated = (state: RootState, owner: ProfileOwner) =>
  getAllIds(state).includes(getProfileKey(owner));

export const isTemplateLoadedSelector = (state: RootState, owner: ProfileOwner) =>
  getProfileSelector(state, owner)?.items.some(({ type }) => type) ?? false;

/**
 * Goes by the ids, so templates stay out, and skips an id without an entry.
 */
export const getProfilesSelector = createSelector(getAllIds, getById, (keys, byId) =>
  keys.flatMap((key) => byId[key] ?? []),
);
