import type { ApiCallAction, Dispatchable, RequestParams } from '../api/requestActions';
import { add } from '../spheres/requests';
import { askPlatform } from '../store/askPlatform';
import type { AppDispatch } from '../store/store';
import { type InvitationEntity, InvitationStatus, isWaiting } from '../tables/invitations';

type Dispatch = (action: Dispatchable) => unknown;
/** Or a list, or just `true`: these have neither. */
type Outcome = { message?: string; sphere?: { external_id: string } } | null | undefined;

const LIST = '/invitation/list';

/** Those that wait for the user, or for a member to confirm the user's answer. */
export const OPEN_INVITATIONS = {
  filters: { status: [InvitationStatus.PENDING, InvitationStatus.ACCEPTED] },
};

const countDown = { type: 'UPDATE_INVITATIONS_COUNT' };

type Page = { invitations?: InvitationEntity[] };

/** The open invitation with this token, on whichever page of the platform's list it stands. */
export function findInvitation(token: string) {
  return async (dispatch: AppDispatch) => {
    for (let lastId: number | undefined; ; ) {
      const params = { ...OPEN_INVITATIONS, lastId };
      const page = await dispatch(askPlatform<Page>({ url: LIST, method: 'GET', params }));
      const invitations = page?.invitations ?? [];
      const found = invitations.find((invitation) => invitation.token === token);
      const next = invitations.at(-1)?.id ?? lastId;
      if (found || next === lastId) return found;
      lastId = next;
    }
  };
}

export const INVITATIONS = 'invitations';
export const answering = (id: number) => `invitation ${id}`;

/** Loads a page of invitations. The first replaces what is listed, later ones add to it. */
export function list(params: RequestParams, currentPage = 1, refresh = false) {
  return (dispatch: Dispatch) => {
    if (refresh) dispatch({ type: 'INVITATION_REFRESH_START' });
    dispatch({ type: 'INVITATIONS_LOADING_START' });
    return dispatch({
      url: LIST,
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

/** `afterAccept` runs once the user is a member of the sphere, `onWaiting` when somebody must agree. */
export function acceptInvitation(
  { id }: { id: number },
  afterAccept: () => void,
  onWaiting?: () => void,
): ApiCallAction {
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
        if (isWaiting(outcome)) onWaiting?.();
        const sphere = outcome?.sphere;
        if (!sphere) return;
        dispatch(add(sphere, sphere.external_id));
        afterAccept();
      },
    },
  };
}

/** One that waits for a member's answer isn't counted any more. */
export function declineInvitation({
  id,
  status,
}: Pick<InvitationEntity, 'id' | 'status'>): ApiCallAction {
  return {
    url: '/invitation/deny',
    method: 'POST',
    params: { id },
    types: { success: 'INVITATION_DECLINE_COMMIT', error: 'INVITATION_DECLINE_ERROR' },
    meta: {
      id,
      press: answering(id),
      showsOwnFailure: 'refusal',
      callback: (outcome: Outcome) => (dispatch: Dispatch) => {
        if (status !== InvitationStatus.ACCEPTED && isSettled(outcome)) dispatch(countDown);
      },
    },
  };
}

export const resetInvitations = () => ({ type: 'RESET_INVITATIONS' });
