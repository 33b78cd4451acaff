import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { openSphere } from '../spheres/openSphere';
import { useAppSelector, useAppStore } from '../store/hooks';
import { appActions, selectDeeplink } from '../tables/appli';
import { acceptInvitation, declineInvitation, list, OPEN_INVITATIONS } from './invitations';

/** An invitation's link ends in the answer, one more part, and the invitation's token. */
export function readInvitationLink(link: string) {
  const parts = link.split('/');
  if (parts.length <= 3) return null;
  return { isAccepted: parts.at(-3) === 'accept', token: parts.at(-1) };
}

/** Gives the answer of the invitation link that opened the app, once the invitation is known. */
export function useDeeplinkInvitations() {
  const { dispatch, getState } = useAppStore();
  const navigation = useNavigation();
  const link = useAppSelector(selectDeeplink);
  const count = useAppSelector(({ invitations }) => invitations.data.length);

  useEffect(() => {
    if (!link) return;
    dispatch(list(OPEN_INVITATIONS));
    if (count === 0) return;
    const answer = readInvitationLink(link);
    const { data } = getState().invitations;
    const invitation = answer && data.find(({ token }) => token === answer.token);
    if (!invitation) return;
    const externalId = invitation.sphere?.external_id;
    const enter = () => externalId && openSphere(navigation, externalId);
    if (answer.isAccepted) dispatch(acceptInvitation(invitation, enter));
    else dispatch(declineInvitation(invitation));
    dispatch(appActions.deeplinkUnregistered());
  }, [dispatch, getState, navigation, link, count]);
}
