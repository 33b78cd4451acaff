import { Affiliation, XmppErrorType } from '../constants';
import type { Session } from '../session';
import { getNodeFromJid } from '../xmpp/jid';
import { StanzaError } from '../xmpp/stanzaError';
import { XML_NS } from '../xmpp/vocabulary';
import { attribute, child, children, iq, isError, submittedForm, xml } from '../xmpp/xml';
import { formatRoomName } from './names';

const asOwner = (session: Session, room: string, content: Element) =>
  iq(
    { from: session.jid, to: room, type: 'set' },
    xml('query', { xmlns: XML_NS.MUC_OWNER }, content),
  );

export function setRoomName(session: Session, room: string, roomName: string) {
  const form = submittedForm(XML_NS.MUC_ROOMCONFIG, { 'muc#roomconfig_roomname': roomName });
  session.request('iq', asOwner(session, room, form), (answer) => {
    if (isError(answer)) return session.handleStanzaError(answer);
    const id = getNodeFromJid(room);
    const name = formatRoomName(session.options, roomName);
    session.cache.setDiscussion({ id, name });
    session.callbacks.onSetDiscussionName?.(id, name);
  });
}

export function changeAffiliation(
  session: Session,
  room: string,
  { jid, affiliation, reason }: { jid: string; affiliation: Affiliation; reason: string },
) {
  const item = xml('item', { affiliation, jid }, xml('reason', {}, reason));
  const request = iq(
    { from: session.bareJid, to: room, type: 'set' },
    xml('query', { xmlns: XML_NS.MUC_ADMIN }, item),
  );
  session.request('affiliation', request, (answer) => {
    if (isError(answer) || affiliation !== Affiliation.NONE) return;
    session.cache.unsetDiscussion(getNodeFromJid(room));
    session.callbacks.onLeaveDiscussionPermanently?.(getNodeFromJid(room));
  });
}

/** Everybody who was invited and hasn't left is an owner, also before they have first connected. */
export async function getOwnerJids(session: Session, room: string) {
  const request = iq(
    { from: session.jid, to: room, type: 'get' },
    xml('query', { xmlns: XML_NS.MUC_ADMIN }, xml('item', { affiliation: Affiliation.OWNER })),
  );
  const answer = await session.ask('affiliation', request);
  if (isError(answer)) throw StanzaError.of(answer) ?? new Error('The room names no owners');
  return children(child(answer, 'query'), 'item').map((item) => attribute(item, 'jid'));
}

/** The host hears of it as everybody does: from the room's last presence. */
export function destroyRoom(session: Session, room: string) {
  const destroy = xml('destroy', {}, xml('reason', {}, `Destroy the room ${room}`));
  session.request('iq', asOwner(session, room, destroy), (answer) => {
    if (StanzaError.of(answer)?.type !== XmppErrorType.AUTH) return;
    session.logger.warn('WARN', `Failed to destroy room ${room} because of low auth privileges`);
  });
}
