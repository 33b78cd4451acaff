import { apiPath } from '../../api/apiPath';
import type { Question } from '../../store/askPlatform';
import { dictionary } from '../../tables/dictionary';

const GROUP = '@@';
const ROLE = '@@role-';

export type MentionSphere = { externalId: string; orgId: number | null };

type Profile = { default?: { avatar?: string }; sphere?: Record<string, { avatar?: string }> };

export type MentionAnswer = {
  /** `sname` is the first name. */
  hits?: { login: string; sname?: string; fname?: string; profile?: Profile }[];
  groups?: { name: string }[];
  roles?: { label: string }[];
};

/** `mention` is what a choice puts into the text. */
export type Suggestion = { mention: string; person?: { name?: string; avatar?: string } };

export function search(query: string, { externalId, orgId }: MentionSphere): Question {
  if (query.startsWith(ROLE) && orgId) {
    const params = { label_like: query.slice(ROLE.length) };
    return { url: apiPath`/organizations/${orgId}/roles`, method: 'GET', params };
  }
  if (query.startsWith(GROUP)) {
    const params = { name_like: query.slice(GROUP.length) };
    return { url: apiPath`/spheres/${externalId}/groups/search`, method: 'GET', params };
  }
  return {
    url: '/elasticsearch/get_persons',
    method: 'POST',
    params: {
      query,
      fields: ['login', 'sname', 'fname', 'profile'],
      spheres_id: [externalId],
      autocomplete: query.length < 4,
    },
  };
}

const getSuggestionAvatar = (profile: Profile | undefined, externalId: string) =>
  (dictionary(profile?.sphere)[externalId] ?? profile?.default)?.avatar;

export function toSuggestions(answer: MentionAnswer, externalId: string): Suggestion[] {
  const people = answer.hits?.map(({ login, sname, fname, profile }) => ({
    mention: `@${login}`,
    person: {
      name: sname && fname ? `${sname} ${fname}` : undefined,
      avatar: getSuggestionAvatar(profile, externalId),
    },
  }));
  return (
    people ??
    answer.groups?.map(({ name }) => ({ mention: `${GROUP}${name}` })) ??
    answer.roles?.map(({ label }) => ({ mention: `${ROLE}${label}` })) ??
    []
  );
}
