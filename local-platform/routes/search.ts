/*
 * Answers every search route through one function built from three parts: where to look, what
 * kinds of things to look for, and how to write a result. A scope gathers the people, spheres and
 * organizations open to the caller; the kinds turn it into entries with a text and a time; search
 * then filters, sorts and cuts out a page. Nothing is indexed or kept, so each call reads the
 * current data.
 */
import { type Call, type Routes, refuse } from '../call.ts';
import {
  DAY,
  findOrganization,
  findPerson,
  findSphere,
  fullName,
  now,
  type Organization,
  type Person,
  plain,
  type Sphere,
  world,
} from '../world.ts';
import { filesOf } from './box.ts';
import { writingsOf } from './feed/posts.ts';
import { articles } from './portals/articles.ts';
import { findReadable } from './spheres.ts';

/** Where a search looks. */
type Scope = { me: Person; people: Person[]; spheres: Sphere[]; organizations: Organization[] };

/** Something that can be found by its `text`. */
type Entry = { type: string; text: string; time: number; entity: object };

const isMine = ({ members }: Sphere | Organization, me: Person) => members.includes(me.login);

/**
 * Everybody can be found here, but only spheres and organizations that the caller belongs to are
 * searched.
 */
const inNetwork = ({ me }: Call): Scope => ({
  me,
  people: world.people,
  spheres: world.spheres.filter((sphere) => isMine(sphere, me)),
  organizations: world.organizations.filter((organization) => isMine(organization, me)),
});

/**
 * The spheres are still limited to the caller's own, even where the organization is open to all.
 */
function inOrganization({ me, params }: Call): Scope {
  const organization = findOrganization(params.id ?? '');
  // Someone who isn't a member may search an open organization; otherwise the call ends here.
  if (!organization.isOpen && !isMine(organization, me)) refuse('error-no-permission');
  return {
    me,
    people: organization.members.map(findPerson),
    spheres: world.spheres.filter((sphere) => sphere.org === organization.id && isMine(sphere, me)),
    organizations: [organization],
  };
}

/**
 * With no organizations in the scope, a search for everything in a sphere brings no articles.
 */
function inSphere({ me, params }: Call): Scope {
  const sphere = findReadable(params.id ?? '', me);
  return { me, people: sphere.members.map(findPerson), spheres: [sphere], organizations: [] };
}

/**
 * Messages and files name their sphere by external id only, so its name and color are fetched here
 * for display.
 */
function sphereLabel(externalId: string) {
  const { name, color } = findSphere(externalId);
  return { external_id: externalId, name, color_theme: { hexa: color } };
}

/**
 * A person is found by login, name or bio. The time is the largest safe integer, which puts people
 * before anything dated when kinds are mixed.
 */
const people = ({ people }: Scope): Entry[] =>
  people.map((person) => {
    const { login, firstname, lastname, external_id, avatar, bio } = person;
    const fullname = fullName(person);
    return {
      type: 'PERSON',
      text: `${login} ${fullname} ${bio}`,
      time: Number.MAX_SAFE_INTEGER,
      entity: { login, fullname, firstname, lastname, external_id, profile: { avatar } },
    };
  });

/**
 * A writing with a parent is a comment, one without is a message. Both go through the same list.
 */
const messages = ({ spheres, me }: Scope): Entry[] =>
  spheres
    .flatMap((sphere) => writingsOf(sphere, me))
    .map(({ id, parent, text, time, owner, sphere }) => ({
      type: parent ? 'COMMENT' : 'MESSAGE',
      text,
      time,
      entity: {
        id,
        parent_id: parent,
        string_original: text,
        timestamp: time,
        owner: { login: owner },
        sphere: sphereLabel(sphere),
      },
    }));

/** Boxes keep neither author nor day: a file is its first administrator's, and as old as its id says. */
const files = ({ spheres, me }: Scope): Entry[] =>
  spheres
    .flatMap((sphere) => filesOf(sphere, me))
    .map(({ id, name, ext, sphere }) => {
      // File 120 counts as 20 days old, since 120 % 50 is 20. The time is reckoned from now, so
      // the age stays the same as the clock moves on.
      const time = now() - (id % 50) * DAY;
      const owner = { login: findSphere(sphere).admins[0] };
      const dates = { created_at: time, updated_at: time };
      const entity = { id, name, ext, owner, sphere: sphereLabel(sphere), ...dates };
      return { type: 'BOXRESOURCE', text: `${name}.${ext}`, time, entity };
    });

/**
 * The organization's id is renamed because the inner function has the article's `id` in hand.
 * Title and content are searched together, so one word may be in the first and another in the
 * second.
 */
const portalArticles = ({ organizations }: Scope): Entry[] =>
  organizations.flatMap(({ id: orgId, name, color }) =>
    articles.list
      .filter(({ org }) => org === orgId)
      .map(({ id, title, content, author, age }) => {
        // The same reckoning as in the article's own record, so both show the same day.
        const time = now() - age * DAY;
        const organization = { id: orgId, name, color_theme: { hexa: color } };
        const dates = { created_at: time, updated_at: time };
        const entity = { id, title, content, creator: { login: author }, organization, ...dates };
        return { type: 'ARTICLE', text: `${title} ${content}`, time, entity };
      }),
  );

/**
 * The order of the kinds shows only between entries of equal time, because the sort is stable. A
 * new kind has to be added here to appear in the general searches.
 */
const everything = (scope: Scope) =>
  [people, messages, files, portalArticles].flatMap((kind) => kind(scope));

/**
 * Used where results can differ in type, including message searches, which also return comments.
 */
const withKind = ({ type, entity }: Entry) => ({ type, entity });
const bare = ({ entity }: Entry) => entity;

/**
 * Numbers arrive as text from a query string and may be real numbers in a body.
 */
type Asked = { query?: string; page?: number | string; limit?: number | string };

/** What holds every word, whatever its case and accents: people first, then the newest. */
const search =
  (scopeOf: (call: Call) => Scope, entriesOf: typeof everything, record: typeof bare) =>
  (call: Call) => {
    // Some routes send these fields in the query and others in the body, so the two are merged;
    // where both have a field, the body wins. The defaults apply only to fields left undefined.
    const { query = '', page = 1, limit = 20 }: Asked = { ...call.query, ...(call.body as Asked) };
    // Each word needs only to occur somewhere in the text, in any order and also inside a longer
    // word: 'port' finds 'Porto'.
    const words = plain(query).split(/\s+/);
    const found = entriesOf(scopeOf(call))
      .filter(({ text }) => words.every((word) => plain(text).includes(word)))
      .sort((a, b) => b.time - a.time);
    const perPage = Number(limit);
    // Page 3 with a limit of 20 starts at 40. The total counts all that was found, not just this
    // page.
    const start = (Number(page) - 1) * perPage;
    return {
      data: found.slice(start, start + perPage).map(record),
      pagination: { per_page: perPage, total: found.length },
    };
  };

export const searchRoutes: Routes = {
  'POST /search/all': search(inNetwork, everything, withKind),
  'POST /search/people': search(inNetwork, people, bare),
  'GET /search/messages': search(inNetwork, messages, withKind),
  'POST /search/boxresources': search(inNetwork, files, bare),
  'GET /search/articles': search(inNetwork, portalArticles, bare),

  'POST /organizations/:id/search': search(inOrganization, everything, withKind),
  'POST /organizations/:id/people': search(inOrganization, people, bare),
  'GET /organizations/:id/messages': search(inOrganization, messages, withKind),
  'POST /organizations/:id/boxresources/search': search(inOrganization, files, bare),
  'GET /v1.1/organizations/:id/articles': search(inOrganization, portalArticles, bare),

  'POST /spheres/:id/search': search(inSphere, everything, withKind),
  'POST /spheres/:id/people': search(inSphere, people, bare),
  'GET /spheres/:id/messages': search(inSphere, messages, withKind),
  'POST /spheres/:id/boxresources/search': search(inSphere, files, bare),
};
