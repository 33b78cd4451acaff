/*
 * Runs the group rooms: entering and leaving, membership, names, nicknames and subscriptions.
 * `owners` decides who may enter or manage a room, `inside` holds devices, and `subscribers` holds
 * people, who get its news even when they aren't inside. News goes out through `broadcast`, and
 * the presence it carries is built from the room's state at that moment, so the functions change
 * the state before they announce it.
 */
import { randomUUID } from 'node:crypto';
import { type Device, MUC_USER, newRoom, type Room } from './model.ts';
import { event } from './personalNodes.ts';
import { chat, onlineDevices, tell } from './state.ts';
import {
  attribute,
  bare,
  bounce,
  children,
  type Element,
  find,
  nodeOf,
  resourceOf,
  textOf,
  type Xml,
  xml,
} from './xml.ts';

const MUCSUB = 'urn:xmpp:mucsub:0';

/**
 * Takes an address with or without a nickname.
 */
export const findRoom = (jid: string) =>
  chat.rooms.get(bare(jid)) ?? bounce('cancel', 'item-not-found');

/**
 * Being an owner is what makes somebody a member here.
 */
export function findOwnRoom({ user }: Device, jid: string) {
  const room = findRoom(jid);
  return room.owners.has(user) ? room : bounce('auth', 'forbidden');
}

const roomEvent = (room: Room, node: string, payload: Xml) =>
  xml`<message from="${room.jid}">${event(`urn:xmpp:mucsub:nodes:${node}`, randomUUID(), payload)}</message>`;

/** To everybody inside, and as an event to the subscribers who aren't. */
export function broadcast(room: Room, node: string, stanza: Xml, except?: Device) {
  for (const device of room.inside.keys()) if (device !== except) device.send(stanza);
  for (const device of [...room.subscribers.keys()].flatMap(onlineDevices)) {
    if (device !== except && !room.inside.has(device)) device.send(roomEvent(room, node, stanza));
  }
}

/**
 * Affiliation and role are read from the room, so a device must be added to `inside` or removed
 * from it before this is called.
 */
function presenceIn(room: Room, device: Device, nick: string, attributes?: Xml, more?: Xml) {
  const affiliation = room.owners.has(device.user) ? 'owner' : 'none';
  const role = room.inside.has(device) ? 'moderator' : 'none';
  return xml`
    <presence xmlns="jabber:client" from="${room.jid}/${nick}"${attributes}>
      <x xmlns="${MUC_USER}">
        <item jid="${device.jid}" affiliation="${affiliation}" role="${role}"/>${more}
      </x>
    </presence>`;
}

const SELF = xml`<status code="110"/>`;
const GONE = xml` type="unavailable"`;

/**
 * A nickname belongs to one person, whether inside or subscribed, but several devices of that
 * person may use it.
 */
function claimNickname(room: Room, user: string, nick: string) {
  const inside = [...room.inside].map(([device, itsNick]) => [device.user, itsNick]);
  const holders = [...inside, ...room.subscribers].filter(([, itsNick]) => itsNick === nick);
  if (holders.some(([holder]) => holder !== user)) bounce('cancel', 'conflict');
}

export function enter(device: Device, presence: Element, to: string) {
  const isNew = !chat.rooms.has(bare(to));
  // Entering an unknown room creates it, with the person who enters as its sole owner, who
  // therefore passes the check below.
  if (isNew) chat.rooms.set(bare(to), newRoom(bare(to), [device.user]));
  const room = findRoom(to);
  const nick = resourceOf(to);
  if (!room.owners.has(device.user)) bounce('auth', 'registration-required');
  claimNickname(room, device.user, nick);

  // The device hears who is there before it gets its own presence. Its owner's other devices have
  // the same nickname and are left out.
  for (const [other, itsNick] of room.inside) {
    if (itsNick !== nick) device.send(presenceIn(room, other, itsNick));
  }
  room.inside.set(device, nick);
  broadcast(room, 'presence', presenceIn(room, device, nick), device);
  // 201 tells that the room is new, 110 that this presence is the device's own.
  const codes = xml`${isNew && xml`<status code="201"/>`}${SELF}`;
  device.send(presenceIn(room, device, nick, xml` id="${attribute(presence, 'id')}"`, codes));
  return room;
}

/**
 * Does nothing for a device that isn't inside. The device itself gets a confirmation in any case,
 * with the `id` of its request if there was one.
 */
export function leave(room: Room, device: Device, id?: string) {
  const nick = room.inside.get(device);
  if (!nick) return;
  room.inside.delete(device);
  device.send(presenceIn(room, device, nick, xml`${GONE}${id && xml` id="${id}"`}`, SELF));
  // With a phone and a laptop inside under one nickname, the others hear nothing when the phone
  // leaves, only when the laptop follows.
  const hasOtherDevice = [...room.inside.values()].includes(nick);
  if (!hasOtherDevice) broadcast(room, 'presence', presenceIn(room, device, nick, GONE), device);
}

export function listRooms({ user }: Device) {
  const own = [...chat.rooms.values()].filter(({ owners }) => owners.has(user));
  return own.map(({ jid, name, inside }) => {
    // Counts nicknames, not devices: one person with two devices under the same nickname is 1, as
    // in "Team (private, 1)".
    const people = new Set(inside.values()).size;
    return xml`<item jid="${jid}" name="${name || nodeOf(jid)} (private, ${people})"/>`;
  });
}

export function listOccupants(room: Room) {
  const nicks = [...new Set(room.inside.values())];
  return nicks.map((nick) => xml`<item jid="${room.jid}/${nick}" name="${nick}"/>`);
}

/** A new name, or the room's end. */
export function answerOwner(device: Device, query: Element, to: string): undefined {
  const room = findOwnRoom(device, to);
  const destroy = find(query, 'destroy');
  if (!destroy) {
    const fields = children(find(query, 'x'));
    const name = fields.find((field) => attribute(field, 'var') === 'muc#roomconfig_roomname');
    room.name = textOf(name, 'value');
    return;
  }
  // Removed before anybody is told, so that a later lookup no longer finds it.
  chat.rooms.delete(room.jid);
  for (const [inside, nick] of room.inside) {
    inside.send(xml`
      <presence from="${room.jid}/${nick}"${GONE}>
        <x xmlns="${MUC_USER}">
          <destroy><reason>${textOf(destroy, 'reason')}</reason></destroy>
          <item affiliation="none" role="none"/>
        </x>
      </presence>`);
  }
}

export function listOwners(device: Device, to: string) {
  const { owners } = findOwnRoom(device, to);
  return [...owners].map((jid) => xml`<item affiliation="owner" jid="${jid}"/>`);
}

/**
 * Any affiliation but "none" makes the person a member; "none" takes membership away and puts that
 * person's devices out.
 */
export function changeAffiliation(device: Device, query: Element, to: string): undefined {
  const room = findOwnRoom(device, to);
  const item = find(query, 'item');
  const user = bare(attribute(item, 'jid'));
  if (attribute(item, 'affiliation') !== 'none') return void room.owners.add(user);
  // The last owner can't be removed, as nobody could manage the room afterwards.
  if (room.owners.size === 1 && room.owners.has(user)) bounce('cancel', 'not-allowed');
  room.owners.delete(user);
  // Comes after the removal from `owners`, so that the leaving presence already says "none". A map
  // allows deleting entries while its keys are gone through.
  for (const inside of room.inside.keys()) if (inside.user === user) leave(room, inside);
}

export function answerSubscription(device: Device, order: Element, to: string) {
  const { user } = device;
  // Unsubscribing needs no membership, so somebody who was removed from the room can still do it.
  const room = order.nodeName === 'unsubscribe' ? findRoom(to) : findOwnRoom(device, to);
  const { subscribers } = room;
  const announce = (news: Xml) => {
    for (const each of subscribers.keys()) tell(each, roomEvent(room, 'subscribers', news));
  };

  if (order.nodeName === 'subscriptions') {
    const list = [...subscribers].map(
      ([jid, nick]) => xml`<subscription jid="${jid}" nick="${nick}"/>`,
    );
    return xml`<subscriptions xmlns="${MUCSUB}">${list}</subscriptions>`;
  }
  if (order.nodeName === 'subscribe') {
    const nick = attribute(order, 'nick');
    claimNickname(room, user, nick);
    // Compared before the new value is stored: repeating a subscription with the same nickname is
    // answered but not announced.
    const isNews = subscribers.get(user) !== nick;
    subscribers.set(user, nick);
    if (isNews) announce(xml`<subscribe xmlns="${MUCSUB}" jid="${user}" nick="${nick}"/>`);
    return xml`${order}`;
  }
  // Read before the entry is deleted, as the announcement needs it. The person who unsubscribes is
  // no longer on the list and isn't told.
  const nick = subscribers.get(user);
  if (!subscribers.delete(user)) return undefined;
  announce(xml`<unsubscribe xmlns="${MUCSUB}" jid="${user}" nick="${nick}"/>`);
}
