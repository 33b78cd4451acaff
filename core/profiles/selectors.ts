import type { RootState } from '../store/rootReducer';
import type { MiniProfile } from '../tables/profiles';

/** The context of a public profile; the others are a sphere's external id or an organization's id. */
export const DEFAULT_PROFILE = 'default';

/** Under which id the state of a person, named by login or external id, is kept in one context. */
export const miniProfileId = (person: string, context: string | number) => `${person} ${context}`;

const NO_PROFILE: Partial<MiniProfile> = {};

export function isOwnProfile(
  { account }: RootState,
  login?: string | null,
  externalId?: string | null,
) {
  // Only a chat session tells the user id.
  const isOwnId = Boolean(externalId) && externalId === (account.userId ?? account.external_id);
  return isOwnId || login === account.login;
}

/**
 * A person in a context, the user when nobody is named; an empty record until it is loaded. The user's
 * public profile stands in for a context whose own isn't known.
 */
export function getProfile(
  state: RootState,
  key: string | number = DEFAULT_PROFILE,
  login?: string | null,
  externalId?: string | null,
): Partial<MiniProfile> {
  const person = externalId || login;
  if (person && !isOwnProfile(state, login, externalId)) {
    return state.otherProfiles[miniProfileId(person, key)]?.profile ?? NO_PROFILE;
  }
  const { byId } = state.profiles;
  return byId[key] ?? (key === '' ? undefined : byId[DEFAULT_PROFILE]) ?? NO_PROFILE;
}
