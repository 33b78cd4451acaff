import type { ApiCallAction, Dispatchable, RequestParams } from '../api/requestActions';
import { add } from '../spheres/requests';
import type { RootState } from '../store/rootReducer';
import { InvitationStatus } from '../tables/invitations';

type Dispatch = (action: Dispatchable) => unknown;
/** Or a list, or just `true`: these have neither. */
type Outcome = { message?: string; sphere?: { external_id: string } } | null | undefined;

/** Those that wait for the user, or for a member to confirm the user's answer. */
export const OPEN_INVITATIONS = {
  filters: { status: [InvitationStatus.PENDING, InvitationStatus.ACCEPTED] },
};

const countDown = { type: 'UPDATE_INVITATIONS_COUNT' };

export const INVITATIONS = 'invitations';
export const answering = (id: number) => `invitation ${id}`;

/** Loads a page of invitations. The first replaces what is listed, later ones add to it. */
export function list(params: RequestParams, currentPage = 1, refresh = false) {
  return (dispatch: Dispatch) => {
    if (refresh) dispatch({ type: 'INVITATION_REFRESH_START' });
    dispatch({ type: 'INVITATIONS_LOADING_START' });
    return dispatch({
      url: '/invitation/list',
      method: 'GET',
      params,
      types: { success: 'ADD_INVITATIONS', refresh: 'INVITATION_REFRESH_STOP' },
      meta: { currentPage, refresh, load: INVITATIONS },
    });
  };
}

/** Whether the invitation waits no more: the platform took the answer, or knows it no longer. */
const isSettled = (outcome: Outcome) =>
  !outcome?.message || outcome.message === 'invitation-not-found';

/** `afterAccept` runs once the user is a member of the sphere. */
export function acceptInvitation({ id }: { id: number }, afterAccept: () => void): ApiCallAction {
  return {
    url: '/invitation/accept',
    method: 'POST',
    params: { id },
    types: { success: 'INVITATION_ACCEPT_COMMIT', error: 'INVITATION_ACCEPT_ERROR' },
    meta: {
      id,
      press: answering(id),
      showsOwnFailure: 'refusal',
      callback: (outcome: Outcome) => (dispatch: Dispatch) => {
        if (isSettled(outcome)) dispatch(countDown);
        const sphere = outcome?.sphere;
        if (!sphere) return;
        dispatch(add(sphere, sphere.external_id));
        afterAccept();
      },
    },
  };
}

export function declineInvitation({ id }: { id: number }) {
  return (dispatch: Dispatch, getState: () => RootState) => {
    const declined = getState().invitations.data.find((invitation) => invitation.id === id);
    const isCounted = declined && declined.status !== InvitationStatus.ACCEPTED;
    return dispatch({
      url: '/invitation/deny',
      method: 'POST',
      params: { id },
      types: { success: 'INVITATION_DECLINE_COMMIT', error: 'INVITATION_DECLINE_ERROR' },
      meta: {
        id,
        press: answering(id),
        showsOwnFailure: 'refusal',
        callback: (outcome: Outcome) => (next: Dispatch) => {
          if (isCounted && isSettled(outcome)) next(countDown);
        },
      },
    });
  };
}

export const resetInvitations = () => ({ type: 'RESET_INVITATIONS' });
