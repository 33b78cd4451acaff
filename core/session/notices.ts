/*
 * Holds the signed-in user's notices and finds among them the charters that are still to be
 * accepted. A load replaces the whole list when it succeeds; when it fails, the former list stays
 * and just the loading flag falls. Accepting a charter updates the list without another load, and
 * logging out empties it.
 */
import { createSelector, type UnknownAction } from '@reduxjs/toolkit';
import { createAppSlice } from '../tables/createAppSlice';
import { listOf } from '../tables/entityTable';
import { RestApi } from './restApi';
import { withinSession } from './sessionTask';

export type NoticeEntity = {
  id: number | string;
  type: string;
  /** An organization's id as text, or a sphere's external id. */
  entity_id: string;
  entity_type: string;
};

export type NoticesState = { data: NoticeEntity[]; isLoading: boolean };

const CHARTER = 'charter';
const initialState: NoticesState = { data: [], isLoading: false };

/**
 * Shared by the end of a load, a lost connection and a rehydration, since a flag restored as true
 * would otherwise stay up with no load running.
 */
function loadingEnded(state: NoticesState) {
  state.isLoading = false;
}

const slice = createAppSlice({
  name: 'notices',
  initialState,
  reducers: (create) => ({
    getNotice: create.asyncThunk(
      withinSession((_: undefined, accessToken) => RestApi.notice.get({ accessToken })),
      {
        pending: (state) => {
          state.isLoading = true;
        },
        fulfilled: (state, { payload }) => {
          state.data = listOf(payload);
        },
        settled: loadingEnded,
      },
    ),
  }),
  extraReducers: (builder) =>
    builder
      .addCase('API_NO_CONNECTION', loadingEnded)
      .addCase('persist/REHYDRATE', loadingEnded)
      .addCase('ACCEPT_CHARTER_SUCCESS', (state, action: UnknownAction) => {
        // The accepted charter's id comes in the action's `meta`, and is compared strictly: 5 and
        // '5' are different ids.
        const { id } = action.meta as Pick<NoticeEntity, 'id'>;
        state.data = filterByType(state.data, CHARTER).filter((charter) => charter.id !== id);
      })
      .addCase('LOGOUT_SUCCESS', () => initialState),
});

export const notices = slice.reducer;
export const noticesActions = slice.actions;

export function filterByType(list: NoticeEntity[], type: string): NoticeEntity[] {
  return list.filter((notice) => notice.type === type);
}

/** A sphere's id may begin with an organization's number, and may be nothing but digits. */
const isOfOrg = ({ entity_id, entity_type }: NoticeEntity, orgId: number) =>
  entity_type !== 'sphere' && /^\d+$/.test(entity_id) && Number(entity_id) === orgId;

/** The charter that an organization (a numeric id) or a sphere (a text) still asks to accept. */
export function findCharterByEntity(entityId: number | string, charters: NoticeEntity[]) {
  // The type of `entityId` picks the rule. The number 12 matches an `entity_id` of '12' unless the
  // entity is a sphere, while the text '12' is compared as it stands, whatever the entity's type.
  // The first match wins; without one the result is undefined.
  return charters.find((charter) =>
    typeof entityId === 'number' ? isOfOrg(charter, entityId) : charter.entity_id === entityId,
  );
}

/**
 * Memoized, so the same `data` gives the same array; a fresh one on each call would look like a
 * change to subscribers.
 */
export const getChartersSelector = createSelector(
  (state: { notices: NoticesState }) => state.notices.data,
  (data) => filterByType(data ?? [], CHARTER),
);
