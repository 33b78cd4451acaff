import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { openSphere } from '../spheres/openSphere';
import { useAppSelector, useAppStore } from '../store/hooks';
import { useWhenConnected } from '../store/reachability';
import { appActions, selectDeeplink } from '../tables/appli';
import { InvitationStatus } from '../tables/invitations';
import { DropDownHolder } from '../ui/dialogs/DropDownHolder';
import { usePlace } from '../ui/routes/usePlace';
import { acceptInvitation, declineInvitation, findInvitation } from './invitations';

/** An invitation's link ends in the answer, one more part, and the invitation's token. */
export function readInvitationLink(link: string) {
  const parts = link.split('/');
  if (parts.length <= 3) return null;
  return { isAccepted: parts.at(-3) === 'accept', token: parts.at(-1) ?? '' };
}

/** Gives the answer of the invitation link that opened the app, once the invitation is known. */
export function useDeeplinkInvitations() {
  const { t } = useTranslationContext();
  const { dispatch, getState } = useAppStore();
  const navigation = useNavigation();
  const markPlace = usePlace();
  const link = useAppSelector(selectDeeplink);
  const count = useAppSelector(({ invitations }) => invitations.data.length);

  const follow = useEffectEvent(async () => {
    const answer = link && readInvitationLink(link);
    if (!answer) return;
    // Without an answer the link stays held, for another try.
    const invitation = await dispatch(findInvitation(answer.token)).catch(() => undefined);
    // Of two tries only one follows it.
    if (!invitation || selectDeeplink(getState()) !== link) return;
    dispatch(appActions.deeplinkUnregistered());
    if (!answer.isAccepted) return dispatch(declineInvitation(invitation));

    const { sphere, org_name, status } = invitation;
    const isHere = markPlace();
    const enter = () => sphere && isHere() && openSphere(navigation, sphere.external_id);
    const tellWaiting = () =>
      DropDownHolder.showSuccessMessage(
        sphere?.name ?? org_name,
        t('invitations-waiting-validation'),
      );
    if (status === InvitationStatus.ACCEPTED) return tellWaiting();
    dispatch(acceptInvitation(invitation, enter, tellWaiting));
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new invitation may be the link's
  useEffect(() => void follow(), [link, count]);
  useWhenConnected(follow);
}
