/*
 * Decides whether a discussion with this person may be started, and returns the function that does
 * it or undefined. The feature must be enabled, the route must allow it, and the profile must show
 * a shared sphere. In a sphere the record itself tells this; in an organization the shared spheres
 * are requested by the effect, so the button can appear later than the profile.
 */
import { useEffect } from 'react';
import { useDiscussionsContext } from '../../chat/DiscussionsProvider';
import { Feature } from '../../config/appConfig';
import { useConfigContext } from '../../config/ConfigProvider';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { press } from '../../store/press';
import type { MiniProfile } from '../../tables/profiles';
import { getFirstSummaryOrgIdSelector } from '../../tables/summary';
import { useClosing } from '../../ui/routes/useClosing';
import { getSharedSpheres } from '../contacts/requests';
import { ORG_PROFILE, type ProfileRouteParams, SPHERE_PROFILE } from '../openProfile';

/** What starts a discussion with another person. It is offered to those who share a sphere with them. */
export function useStartConversation(
  of: string,
  profile: MiniProfile | undefined,
  { type, enableDiscussion }: ProfileRouteParams,
) {
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  const { startOneToOneDiscussion } = useDiscussionsContext();
  const isOffered = useConfigContext().isFeatureEnabled(Feature.DISCUSSIONS) && enableDiscussion;
  const orgId = useAppSelector(getFirstSummaryOrgIdSelector);
  const login = profile?.person.login;

  // Waits until both the login and an organization id are known. The dependencies are plain values
  // besides `dispatch`, so a new profile object with the same login doesn't repeat the request.
  useEffect(() => {
    if (isOffered && type === ORG_PROFILE && login && orgId) {
      dispatch(getSharedSpheres(login, orgId, of));
    }
  }, [isOffered, type, login, orgId, of, dispatch]);

  // Either a flag or a count. An empty list gives 0 and an absent one undefined, and both mean no
  // offer.
  const sharesSphere =
    type === SPHERE_PROFILE ? profile?.is_in_this_sphere : profile?.sharedSpheres?.length;
  if (!isOffered || !profile || !sharesSphere) return undefined;

  const { person } = profile;
  const guest = {
    id: person.external_id,
    login: person.login,
    firstName: person.sname ?? '',
    lastName: person.fname ?? '',
    avatar: { url: person.avatar ?? '' },
  };
  // The start is passed to `close` as its callback, so closing the profile and opening the
  // discussion are handled in one go.
  return () =>
    close(() => press(`discussion with ${guest.login}`, () => startOneToOneDiscussion(guest)));
}
