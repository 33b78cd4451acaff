/*
 * Stores what is said in rooms and hands it out again: live to the room, as history to a device
 * that enters, and in pages from the archive. `room.messages` is the common source, oldest first,
 * and `stanzaOf` gives a message the same id on each of these ways.
 */
import { archive, type Device, type Message, MUC_USER, type Room } from './model.ts';
import { deliverMessage } from './people.ts';
import { broadcast, findOwnRoom, findRoom } from './rooms.ts';
import {
  attribute,
  bounce,
  children,
  type Element,
  find,
  PROTOCOL,
  textOf,
  type Xml,
  xml,
} from './xml.ts';

const MAM = 'urn:xmpp:mam:2';

/**
 * The sender is shown by nickname alone; whoever needs the real address passes it in `more`.
 */
const stanzaOf = (room: Room, { id, nick, content }: Message, more?: Xml) => xml`
  <message xmlns="jabber:client" from="${room.jid}/${nick}" type="groupchat">
    ${more}<stanza-id xmlns="urn:xmpp:sid:0" by="${room.jid}" id="${id}"/>${content}
  </message>`;

const delay = ({ time }: Message) =>
  xml`<delay xmlns="urn:xmpp:delay" stamp="${new Date(time).toISOString()}"/>`;

export function say(room: Room, author: string, nick: string, content: Xml) {
  const message = archive(room, { author, nick, content, time: Date.now() });
  broadcast(room, 'messages', stanzaOf(room, message));
  return message;
}

export function handleRoomMessage(device: Device, message: Element, to: string) {
  const room = findRoom(to);
  // A subscriber may write without being inside.
  const nick = room.inside.get(device) ?? room.subscribers.get(device.user);
  if (!nick) bounce('modify', 'not-acceptable');
  const guest = attribute(find(message, 'invite'), 'to');
  // Only the room says who wrote a message.
  const content = children(message).filter(({ namespaceURI }) => namespaceURI !== MUC_USER);
  if (!guest) return void say(room, device.jid, nick, xml`${content}`);
  // The guest becomes a member before the invitation goes out, because `enter` turns away anybody
  // who isn't one. An invitation isn't archived.
  room.owners.add(guest);
  const invitation = xml`<x xmlns="${MUC_USER}"><invite from="${device.jid}"/></x>`;
  deliverMessage(guest, xml`<message from="${room.jid}">${invitation}</message>`);
}

/** The newest messages, as many as an entering presence asks for. */
export function sendHistory(room: Room, device: Device, presence: Element) {
  const count = Number(attribute(find(presence, 'history'), 'maxstanzas'));
  // A count of 0 needs its own case, since `slice(-0)` would return the whole list.
  for (const message of count > 0 ? room.messages.slice(-count) : []) {
    const author = xml`<address type="ofrom" jid="${message.author}"/>`;
    const more = xml`<addresses xmlns="${PROTOCOL}/address">${author}</addresses>${delay(message)}`;
    device.send(stanzaOf(room, message, more));
  }
}

export function answerArchive(device: Device, query: Element, to: string) {
  const room = findOwnRoom(device, to);
  // Without `before` the page is taken from the newest messages. With ids 10, 20, 30 and 40,
  // `before` 30 and `max` 1, it holds 20.
  const before = Number(textOf(query, 'before') || Number.POSITIVE_INFINITY);
  const older = room.messages.filter(({ id }) => Number(id) < before);
  const page = older.slice(-Number(textOf(query, 'max')));
  if (find(query, 'flip-page')) page.reverse();

  for (const message of page) {
    const author = xml`<x xmlns="${MUC_USER}"><item jid="${message.author}"/></x>`;
    device.send(xml`
      <message from="${room.jid}">
        <result xmlns="${MAM}" id="${message.id}" queryid="${attribute(query, 'queryid')}">
          <forwarded xmlns="urn:xmpp:forward:0">
            ${stanzaOf(room, message, author)}${delay(message)}
          </forwarded>
        </result>
      </message>`);
  }
  // An empty page has no ends. In a flipped page `first` is the newest message, as it follows the
  // order of sending.
  const ends = page[0] && xml`<first>${page[0].id}</first><last>${page.at(-1)?.id}</last>`;
  // `complete` means that nothing older than this page is left, while `count` is for the whole
  // room.
  return xml`
    <fin xmlns="${MAM}" complete="${String(page.length === older.length)}">
      <set xmlns="${PROTOCOL}/rsm"><count>${room.messages.length}</count>${ends}</set>
    </fin>`;
}
