/*
 * Takes the stanzas a device sends and brings each to the code for rooms, people or uploads. The
 * function handleStanza settles the address, route chooses by element name and domain, and
 * answerRequest looks up requests in a table and wraps what comes back as a result. A Bounce
 * thrown on the way becomes an error stanza to the sender. When a device goes for good, disconnect
 * takes it out of the shared chat state and its rooms.
 */
import { answerArchive, handleRoomMessage, sendHistory } from './messages.ts';
import { type Device, ROOM_SERVICE, UPLOAD_SERVICE } from './model.ts';
import {
  answerLastActivity,
  answerRoster,
  answerVCard,
  deliverMessage,
  goOffline,
  handlePresence,
  storeVCard,
  switchPush,
} from './people.ts';
import { answerPubsub } from './personalNodes.ts';
import {
  answerOwner,
  answerSubscription,
  changeAffiliation,
  enter,
  findRoom,
  leave,
  listOccupants,
  listOwners,
  listRooms,
} from './rooms.ts';
import { chat } from './state.ts';
import { answerSlotRequest, MAX_FILE_SIZE } from './uploads.ts';
import {
  attribute,
  Bounce,
  bare,
  bounce,
  children,
  domainOf,
  type Element,
  nodeOf,
  PROTOCOL,
  type Xml,
  xml,
} from './xml.ts';

/**
 * An address without a node is the room service itself; one with a node is described by that
 * room's name. Domains other than the rooms' and the uploads' offer only vCards.
 */
function describe(to: string): Xml {
  if (to === UPLOAD_SERVICE) {
    return xml`
      <feature var="urn:xmpp:http:upload:0"/>
      <x xmlns="jabber:x:data" type="result">
        <field var="max-file-size"><value>${MAX_FILE_SIZE}</value></field>
      </x>`;
  }
  if (domainOf(to) !== ROOM_SERVICE) return xml`<feature var="vcard-temp"/>`;
  const name = nodeOf(to) ? findRoom(to).name : 'Chatrooms';
  return xml`<identity category="conference" type="text" name="${name}"/><feature var="urn:xmpp:mucsub:0"/>`;
}

type Answerer = (device: Device, content: Element, to: string) => Xml | undefined;

/** By the type of a request and the namespace of its content: what goes into the result. */
const ANSWERERS: Record<string, Answerer> = {
  [`get ${PROTOCOL}/disco#info`]: (_device, _query, to) =>
    xml`<query xmlns="${PROTOCOL}/disco#info">${describe(to)}</query>`,
  [`get ${PROTOCOL}/disco#items`]: (device, _query, to) => {
    // The bare service lists rooms, while a room's address lists who is in it.
    const items = to === ROOM_SERVICE ? listRooms(device) : listOccupants(findRoom(to));
    return xml`<query xmlns="${PROTOCOL}/disco#items">${items}</query>`;
  },
  'get vcard-temp': answerVCard,
  'set vcard-temp': storeVCard,
  'get jabber:iq:roster': answerRoster,
  'get jabber:iq:last': answerLastActivity,
  'set urn:xmpp:push:0': switchPush,
  [`get ${PROTOCOL}/pubsub`]: answerPubsub,
  [`set ${PROTOCOL}/pubsub`]: answerPubsub,
  [`set ${PROTOCOL}/muc#owner`]: answerOwner,
  [`get ${PROTOCOL}/muc#admin`]: (device, _query, to) =>
    xml`<query xmlns="${PROTOCOL}/muc#admin">${listOwners(device, to)}</query>`,
  [`set ${PROTOCOL}/muc#admin`]: changeAffiliation,
  'get urn:xmpp:mucsub:0': answerSubscription,
  'set urn:xmpp:mucsub:0': answerSubscription,
  'set urn:xmpp:mam:2': answerArchive,
  'get urn:xmpp:http:upload:0': answerSlotRequest,
};

/**
 * Only the first child element counts: a "get" whose child has the namespace jabber:iq:roster
 * leads to answerRoster. An answerer that returns undefined makes an empty result.
 */
function answerRequest(device: Device, request: Element, to: string) {
  const [content] = children(request);
  const answerer = ANSWERERS[`${attribute(request, 'type')} ${content?.namespaceURI}`];
  if (!content || !answerer) bounce('cancel', 'service-unavailable');
  const result = answerer(device, content, to);
  device.send(xml`<iq type="result" id="${attribute(request, 'id')}" from="${to}">${result}</iq>`);
}

function route(device: Device, stanza: Element, to: string) {
  const isForRoom = domainOf(to) === ROOM_SERVICE;
  if (stanza.nodeName === 'iq') return answerRequest(device, stanza, to);
  if (stanza.nodeName === 'message') {
    if (isForRoom) return handleRoomMessage(device, stanza, to);
    const type = attribute(stanza, 'type') || 'normal';
    // The message is written anew, so that its sender is the device's own address whatever the
    // stanza claimed.
    const message = xml`<message from="${device.jid}" type="${type}">${children(stanza)}</message>`;
    return deliverMessage(bare(to), message);
  }
  if (!isForRoom) return handlePresence(device, stanza);
  if (attribute(stanza, 'type') === 'unavailable') {
    return leave(findRoom(to), device, attribute(stanza, 'id'));
  }
  // Entering comes first, since it returns what sendHistory needs as its first argument.
  sendHistory(enter(device, stanza, to), device, stanza);
}

export function handleStanza(device: Device, stanza: Element) {
  // A stanza without an address concerns the sender's own person, and the answer names that person
  // as its origin.
  const to = attribute(stanza, 'to') || device.user;
  try {
    route(device, stanza, to);
  } catch (failure) {
    // Other failures are no answer to the device and go on to the caller.
    if (!(failure instanceof Bounce)) throw failure;
    const name = { text: stanza.nodeName };
    const content = [children(stanza), failure.xml];
    const id = attribute(stanza, 'id');
    device.send(xml`<${name} type="error" id="${id}" from="${to}">${content}</${name}>`);
  }
}

export function disconnect(device: Device) {
  // A second call for the same device ends here. Removal comes before goOffline, so onlineDevices
  // no longer finds this device by then.
  if (!chat.devices.delete(device)) return;
  goOffline(device);
  for (const room of chat.rooms.values()) leave(room, device);
}
