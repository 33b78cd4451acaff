import type { UnknownAction } from '@reduxjs/toolkit';
import type { ApiErrorBody } from '../api/errors';
import { appendNew, createTable, listOf, withoutEntityId } from './entityTable';

/** A sphere as the pages of a portal's sphere directory list it. */
export type FamilySphere = {
  external_id: string;
  name: string;
  image?: string;
  color_theme?: { hexa?: string };
  type?: string;
  is_open_to_visitors?: boolean;
  is_bookmarked?: boolean;
  nb_members?: number;
  communication?: boolean;
};

/** A family's id, or "NO_FAMILY" for the spheres without one. */
export type FamilyKey = number | string;

type FamilyPage = { spheres: FamilySphere[]; pagination: unknown };

/** `isComplete`: the last page brought no new row, whatever total the platform names. */
type FamilyPages = FamilyPage & { isComplete: boolean };

/** The pages after the first one, which comes with the directory itself. */
export type FamiliesState = {
  data: Record<string, FamilyPages>;
  error: Record<string, ApiErrorBody> | null;
};

type OfFamily = { meta: { familyId: FamilyKey } };

export type FamiliesActions = {
  'FETCH_FAMILY_SPHERES_*_SUCCESS': OfFamily & { payload: FamilyPage };
  'FETCH_FAMILY_SPHERES_*_ERROR': OfFamily & { payload: ApiErrorBody };
  RESET_WIDGETS: object;
};

export const initialFamilies: FamiliesState = { data: {}, error: null };

const table = createTable<FamiliesState, FamiliesActions>(initialFamilies, {
  'FETCH_FAMILY_SPHERES_*_SUCCESS': (state, { payload, meta: { familyId } }) => {
    const held = state.data[familyId]?.spheres ?? [];
    const spheres = appendNew(held, listOf(payload.spheres), ({ external_id }) => external_id);
    const pages = { spheres, pagination: payload.pagination, isComplete: spheres === held };
    return { ...state, data: { ...state.data, [familyId]: pages } };
  },
  'FETCH_FAMILY_SPHERES_*_ERROR': (state, { payload, meta: { familyId } }) => ({
    ...state,
    error: { ...state.error, [familyId]: payload },
  }),
  RESET_WIDGETS: () => initialFamilies,
});

export const families = (state: FamiliesState | undefined, action: UnknownAction) =>
  table(state, withoutEntityId(action, 'familyId'));
