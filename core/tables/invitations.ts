/*
 * Holds the user's invitations with the marks for loading, refreshing and further pages. Pages
 * come in through `ADD_INVITATIONS`, where gaps are filled before anything is stored. An answer
 * changes the list only once its commit or error arrives, and both find the row by `meta.id`. A
 * refusal is kept in `error` beside the list.
 */
import type { ApiErrorBody } from '../api/errors';
import { appendNew, canLoadMore, createTable, patch } from './entityTable';

/** `ACCEPTED` waits for a member of the sphere or organization to confirm it. */
export const InvitationStatus = { PENDING: 1, ACCEPTED: 2, REJECTED: 3, ENDED: 4 } as const;

export type InvitationEntity = {
  id: number;
  token: string;
  status: (typeof InvitationStatus)[keyof typeof InvitationStatus];
  message?: string;
  host: { login: string; complete_name?: string | null; avatar?: string };
  /** Null for an invitation into an organization. */
  sphere: {
    external_id: string;
    name: string;
    has_org?: boolean;
    org?: { name?: string } | null;
  } | null;
  org_name?: string;
};

export type InvitationsState = {
  data: InvitationEntity[];
  /** A page has arrived since the last one was asked for. */
  loaded: boolean;
  refresh: boolean;
  loadMore: boolean;
  error: ApiErrorBody | null;
};

type Refusal = { payload: ApiErrorBody; meta: { id: number } };

export type InvitationsActions = {
  INVITATIONS_LOADING_START: object;
  ADD_INVITATIONS: {
    payload: { invitations: InvitationEntity[]; pagination: { total: number } };
    meta: { currentPage: number };
  };
  INVITATION_REFRESH_START: object;
  INVITATION_REFRESH_STOP: object;
  INVITATION_ACCEPT_COMMIT: { payload: unknown; meta: { id: number } };
  INVITATION_ACCEPT_ERROR: Refusal;
  INVITATION_DECLINE_COMMIT: { meta: { id: number } };
  INVITATION_DECLINE_ERROR: Refusal;
  CLEAR_ERROR: object;
  RESET_INVITATIONS: object;
  API_NO_CONNECTION: object;
};

export const initialInvitations: InvitationsState = {
  data: [],
  loaded: false,
  refresh: false,
  loadMore: false,
  error: null,
};

export const invitations = createTable<InvitationsState, InvitationsActions>(
  initialInvitations,
  {
    // The rows stay while a page is on its way; only the mark changes.
    INVITATIONS_LOADING_START: (state) => patch(state, { loaded: false }),
    ADD_INVITATIONS: (state, { payload, meta }) => {
      const page = payload.invitations.map(complete);
      // Page 1 replaces the list, so rows that are gone from the platform disappear. Later pages
      // add only ids not yet held: [1, 2] and a page of 2 and 3 give [1, 2, 3].
      return patch(state, {
        data: meta.currentPage === 1 ? page : appendNew(state.data, page, ({ id }) => id),
        loaded: true,
        loadMore: canLoadMore(payload.pagination.total, page.length),
      });
    },
    INVITATION_REFRESH_START: (state) => patch(state, { refresh: true }),
    INVITATION_REFRESH_STOP: (state) => patch(state, { refresh: false }),
    // Takes the row out first, then puts it back only if the acceptance still needs a
    // confirmation.
    INVITATION_ACCEPT_COMMIT: (state, { payload, meta }) => {
      const rest = withoutInvitation(state, meta.id);
      // Searched in `state`, since `rest` no longer has the row.
      const accepted = state.data.find(({ id }) => id === meta.id);
      // An id that isn't held has no record to put back, even when the answer says to wait.
      if (!accepted || !isWaiting(payload)) return rest;
      // The waiting invitation goes behind the others: accepting 1 of [1, 2] leaves [2, 1], with 1
      // now at status 2.
      return patch(rest, {
        data: [...rest.data, { ...accepted, status: InvitationStatus.ACCEPTED }],
      });
    },
    INVITATION_ACCEPT_ERROR: refused,
    INVITATION_DECLINE_COMMIT: (state, { meta }) => withoutInvitation(state, meta.id),
    INVITATION_DECLINE_ERROR: refused,
    // Neither a new page nor a successful answer clears the error, so it stays until this action,
    // a reset or a newer refusal.
    CLEAR_ERROR: (state) => patch(state, { error: null }),
    RESET_INVITATIONS: () => initialInvitations,
    // No page will answer the request now, so `loaded` turns true to end the waiting, although
    // nothing has arrived. The rows held so far stay.
    API_NO_CONNECTION: (state) => patch(state, { loaded: true, refresh: false }),
  },
  { refresh: false, error: null },
);

/** The platform's answer to an acceptance that a member has to confirm. */
export const isWaiting = (answer: unknown) => Array.isArray(answer) && answer.length === 0;

/** The platform may name neither a message nor, once their account is gone, the person who invites. */
const complete = (invitation: InvitationEntity): InvitationEntity => ({
  ...invitation,
  message: invitation.message ?? '',
  host: invitation.host ?? { login: '', complete_name: '' },
});

/**
 * An id that isn't in the list leaves the same rows.
 */
const withoutInvitation = (state: InvitationsState, invitationId: number) =>
  patch(state, { data: state.data.filter(({ id }) => id !== invitationId) });

function refused(state: InvitationsState, { payload, meta }: Refusal): InvitationsState {
  // With 'invitation-not-found' there is nothing left to answer, so the row goes. After another
  // refusal it stays and can be answered again.
  const rest =
    payload.message === 'invitation-not-found' ? withoutInvitation(state, meta.id) : state;
  // The error is stored in both cases, so the user can be told even when the row has gone.
  return patch(rest, { error: payload });
}
