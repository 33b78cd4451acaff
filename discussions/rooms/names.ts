import { sha256 } from '../digests';
import type { ClientOptions, ClientUser } from '../types';

// Every client of the platform computes these alike: none of them can be changed here alone.

type Naming = Pick<ClientOptions, 'me' | 'roomNameSeparator'>;

const EDITED_MARKER = ' ⊹';
/** What the room service adds to the names it lists. */
const PRIVATE_SUFFIX = /\s\(private,\s\d+\)$/;
const MOST_GUESTS_NAMED = 15;
const ONE_TO_ONE_PREFIX = 'tumbrakx4';
const ONE_TO_ONE_LENGTH = 36;
const BASE_62 = '0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ';
const UUID_V4 = /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[\da-f]{4}-[\da-f]{12}$/i;

export const buildRoomNick = ({ firstName, lastName, login }: ClientUser) =>
  [firstName, lastName].filter(Boolean).join(' ') || login;

/** For a room in which a namesake came first. */
export const buildDistinctNick = (user: ClientUser) => `${buildRoomNick(user)} (${user.login})`;

export function buildRoomName({ me, roomNameSeparator }: Naming, guests: ClientUser[]): string {
  if (guests.length === 0) return '';
  const people = [...guests.slice(0, MOST_GUESTS_NAMED), me];
  const names = people.map((person) =>
    guests.length === 1 ? buildRoomNick(person) : person.firstName || person.login,
  );
  return names.join(roomNameSeparator);
}

/** A name that somebody typed is shown as typed; one made of people's names, without one's own. */
export function formatRoomName({ me, roomNameSeparator }: Naming, roomName: string): string {
  const name = roomName.replace(PRIVATE_SUFFIX, '');
  if (name.endsWith(EDITED_MARKER)) return name.slice(0, -EDITED_MARKER.length);
  const parts = name.split(roomNameSeparator);
  const own = parts.findIndex((part) => [me.login, me.firstName, buildRoomNick(me)].includes(part));
  return parts.filter((_, index) => index !== own).join(roomNameSeparator);
}

export const markRoomNameAsEdited = (name: string) => `${name}${EDITED_MARKER}`;

const toBase62 = (byte: number) => `${BASE_62[Math.floor(byte / 62)]}${BASE_62[byte % 62]}`;

/** Both people arrive at the same room without asking anybody. */
export function generateOneToOneRoomId(oneId: string, otherId: string): string {
  const text = `${ONE_TO_ONE_PREFIX}${[oneId, otherId].sort().join('__')}`;
  const digits = Array.from(sha256(new TextEncoder().encode(text)), toBase62).join('');
  return digits.slice(0, ONE_TO_ONE_LENGTH).toLowerCase();
}

export const isOneToOneRoomId = (discussionId: string) => !UUID_V4.test(discussionId);
