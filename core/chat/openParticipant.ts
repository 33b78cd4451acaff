import { openProfile, PUBLIC_PROFILE } from '../profiles/openProfile';
import type { Opener } from '../ui/routes/openRoute';

/** Discussions know people by their external id, and show what everybody may see of them. */
export function openParticipant(navigation: Opener, userExternalId: string) {
  openProfile(navigation, {
    userExternalId,
    type: PUBLIC_PROFILE,
    enableDiscussion: false,
    moreActionsList: [],
  });
}
