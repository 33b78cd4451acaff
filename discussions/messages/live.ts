import { NO_MESSAGE_ID } from '../constants';
import type { Session } from '../session';
import type { MessageMetadata } from '../types';
import { getNodeFromJid, getResourceFromJid } from '../xmpp/jid';
import { attribute, child, msg, xml } from '../xmpp/xml';
import { attachmentElement, metadataElement, parseContent } from './content';
import { publishLatestReadMessage } from './latestRead';

/** Only the room's echo says that it has arrived. */
export function sendMessage(
  session: Session,
  room: string,
  text: string,
  metadata?: MessageMetadata,
  attachment?: Element,
) {
  session.send(
    msg(
      { from: session.jid, to: room, type: 'groupchat' },
      xml('body', {}, text),
      attachment,
      metadata && metadataElement(metadata),
    ),
  );
}

export function sendFile(session: Session, room: string, url: string, metadata?: MessageMetadata) {
  sendMessage(session, room, url, metadata, attachmentElement(url));
}

/**
 * A room names the author in its history, but hands on whatever name a live message brings along:
 * the nickname's bearer counts first. Nobody else writes live under the user's own.
 */
function findAuthor(session: Session, message: Element, from: string) {
  const named = getNodeFromJid(attribute(child(child(message, 'addresses'), 'address'), 'jid'));
  const occupant = session.occupants.get(from);
  if (!named) return occupant;
  const members = session.cache.getParticipants(getNodeFromJid(from));
  // A subscriber may write without being in the room.
  const bearer = occupant ?? members.find(({ nick }) => nick === getResourceFromJid(from))?.id;
  return bearer && bearer !== session.userId ? bearer : named;
}

export function handleGroupChatMessage(session: Session, message: Element) {
  const { body, attachedUrl, tempId } = parseContent(message);
  if (body === undefined) return;
  const from = attribute(message, 'from');
  const discussionId = getNodeFromJid(from);
  const nickName = getResourceFromJid(from);
  const id = attribute(child(message, 'stanza-id'), 'id') || NO_MESSAGE_ID;
  const authorId = findAuthor(session, message, from);

  const hasOwnName = nickName === session.nicknames.get(discussionId);
  if (hasOwnName && (!authorId || authorId === session.userId)) {
    publishLatestReadMessage(session, { discussionId, id, readBy: session.jid });
  }
  session.callbacks.onHandleGroupMessage?.({
    id,
    discussionId,
    author: { id: authorId, nickName },
    body,
    stamp: attribute(child(message, 'delay'), 'stamp') || new Date().toISOString(),
    attachedUrl,
    temp: { id: tempId },
  });
}
