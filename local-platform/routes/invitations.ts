/*
 * Keeps the invitations into spheres and organizations and takes them from sending to answer. Some
 * name their guest from the start; others are open links that findByToken finds until
 * takeInvitation enters whoever signed up. Both kinds end in accept, which either lets the person
 * in at once or leaves the invitation waiting for somebody's agreement. Hosts and guests are told
 * through live notifications.
 */
import { INVITATION_TOKEN, SPHERE_INVITATION_TOKEN } from '../accounts.ts';
import { type Routes, refuse } from '../call.ts';
import { publishToPeople } from '../live.ts';
import { findOrganization, findPerson, findSphere, type Person, seeded, world } from '../world.ts';
import { joinOrganization } from './organizations.ts';
import { shortRecord } from './profiles.ts';
import { joinSphere, sphereRecord } from './spheres.ts';

/**
 * The order of these numbers matters: find takes everything up to ACCEPTED as still open to an
 * answer, so 1 and 2 can be accepted or denied, while 3 and 4 are closed.
 */
const PENDING = 1;
const ACCEPTED = 2;
const REJECTED = 3;
const ENDED = 4;
const PER_PAGE = 10;

/**
 * The target is either `sphere` or `org`; record and accept look at both and expect the other to
 * be absent.
 */
type Invitation = {
  id: number;
  token: string;
  status: number;
  message: string;
  host: string;
  /** Absent as long as nobody signed up with its link. */
  guest?: string;
  sphere?: string;
  org?: number;
};

/**
 * Builds an invitation for a known guest, with the token made from the id: number 50 gets
 * `invitation-50`.
 */
const invitation = (
  id: number,
  host: string,
  guest: string,
  target: Pick<Invitation, 'sphere' | 'org'>,
  message = '',
  status = PENDING,
): Invitation => ({ id, token: `invitation-${id}`, status, message, host, guest, ...target });

const invitations = seeded(() => ({
  nextId: 50,
  list: [
    invitation(
      1,
      'ines',
      'lea',
      { sphere: 'ecoles' },
      'Bonjour Léa ! La rentrée approche et nous cherchons des parents pour accueillir les nouvelles familles. Tu connais tout le monde : viens nous aider, même une heure par mois.',
    ),
    invitation(2, 'sam', 'lea', { sphere: 'tool-library' }, 'You asked for a saw.'),
    invitation(3, 'gwen', 'lea', { org: 14 }, '', ACCEPTED),
    invitation(4, 'lea', 'sam', { org: 11 }, 'Viens voir Lisbonne.'),
    invitation(5, 'sam', 'kofi', { sphere: 'open-evenings' }, 'Bring your camera.'),
    {
      id: 6,
      token: INVITATION_TOKEN,
      status: PENDING,
      message: 'Bienvenue parmi nous.',
      host: 'lea',
      org: 1,
    },
    {
      id: 7,
      token: SPHERE_INVITATION_TOKEN,
      status: PENDING,
      message: 'Viens, on y parle cartons.',
      host: 'nora',
      sphere: 'logement',
    },
  ] as Invitation[],
}));

function record({ id, token, status, message, host, sphere, org }: Invitation) {
  const target = sphere ? findSphere(sphere) : undefined;
  // The organization a sphere belongs to, which is shown inside `sphere`. An invitation into an
  // organization itself has a null `sphere` and fills `org_name` instead.
  const owner = target?.org === undefined ? undefined : findOrganization(target.org);
  return {
    id,
    token,
    status,
    message,
    host: shortRecord(findPerson(host)),
    sphere: target
      ? {
          external_id: target.external_id,
          name: target.name,
          has_org: owner !== undefined,
          org: owner ? { name: owner.name } : null,
        }
      : null,
    org_name: org === undefined ? '' : findOrganization(org).name,
  };
}

/**
 * Somebody else's invitation and a closed one get the same refusal as an unknown id.
 */
const find = (id: number, { login }: Person) =>
  invitations.list.find(
    (each) => each.id === id && each.guest === login && each.status <= ACCEPTED,
  ) ?? refuse('invitation-not-found');

/**
 * Counts only those not yet answered; an accepted one that waits for agreement is left out,
 * although find still returns it.
 */
export const countPending = (login: string) =>
  invitations.list.filter(({ guest, status }) => guest === login && status === PENDING).length;

/**
 * A link works once: as soon as a guest is entered, its token is no longer found here.
 */
export const findByToken = (token: string) =>
  invitations.list.find((each) => each.token === token && !each.guest) ??
  refuse('token-is-invalid');

/** Somebody signed up with its link. One into a sphere is answered from behind the gate. */
export function takeInvitation(taken: Invitation, login: string) {
  taken.guest = login;
  // An invitation into a sphere stays PENDING and, now that it has a guest, shows up in that
  // person's list and count. One into an organization is accepted right away.
  if (!taken.sphere) accept(taken, findPerson(login));
}

/** Where somebody has to agree first, the answer is an empty list. */
function accept(accepted: Invitation, me: Person) {
  const sphere = accepted.sphere ? findSphere(accepted.sphere) : undefined;
  const organization = accepted.org ? findOrganization(accepted.org) : undefined;
  // Sent before the outcome is known, so the host hears of the answer in both cases.
  publishToPeople([accepted.host], 'notifications');
  // Only an explicit false closes an organization; a missing `isOpen` counts as open. Nobody joins
  // on this path.
  if (sphere?.hasValidation || organization?.isOpen === false) {
    accepted.status = ACCEPTED;
    return [];
  }
  accepted.status = ENDED;
  if (organization) joinOrganization(organization, me.login);
  // Three answers tell the outcomes apart: an empty list for waiting, an empty object for an
  // organization joined, and the sphere's record for a sphere joined.
  if (!sphere) return {};
  joinSphere(sphere, me.login);
  return { sphere: sphereRecord(sphere, me) };
}

export const invitationRoutes: Routes = {
  /** Newest first; `lastId` asks for what follows the invitation of that id. */
  'GET /invitation/list': ({ me, query }) => {
    // Statuses are compared as text, as they come from the query. An empty or missing list lets
    // every status through.
    const { status = [] } = (query.filters ?? {}) as { status?: string[] };
    const lastId = Number(query.lastId ?? 0);
    // The first filter makes a new array, so the sort leaves the stored order as it is. `total`
    // counts what is left below `lastId`, not the whole list.
    const matching = invitations.list
      .filter(({ guest }) => guest === me.login)
      .filter((each) => status.length === 0 || status.includes(String(each.status)))
      .filter((each) => !lastId || each.id < lastId)
      .sort((a, b) => b.id - a.id);
    return {
      invitations: matching.slice(0, PER_PAGE).map(record),
      pagination: { total: matching.length },
    };
  },

  'POST /invitation/accept': ({ me, body }) => accept(find((body as { id: number }).id, me), me),

  'POST /invitation/deny': ({ me, body }) => {
    find((body as { id: number }).id, me).status = REJECTED;
  },

  /** `guest` holds e-mail addresses or logins, parted by commas. */
  'POST /sphere/invite': ({ me, body }) => {
    const { guest, sphere_id, message } = body as Record<string, string>;
    const sphere = findSphere(sphere_id ?? '');
    // Any member may invite, not just administrators.
    if (!sphere.members.includes(me.login)) refuse('error-no-permission');
    for (const name of (guest ?? '').split(',')) {
      const invited = world.people.find(({ email, login }) => name === email || name === login);
      // Names that match nobody are passed over without an error, so "lea,nobody" creates one
      // invitation.
      if (!invited) continue;
      const target = { sphere: sphere.external_id };
      invitations.list.push(
        invitation(invitations.nextId++, me.login, invited.login, target, message),
      );
      publishToPeople([invited.login], 'notifications');
    }
  },
};
