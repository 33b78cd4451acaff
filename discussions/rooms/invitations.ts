import { CustomReason } from '../constants';
import type { Session } from '../session';
import { getNodeFromJid, getResourceFromJid } from '../xmpp/jid';
import { XML_NS } from '../xmpp/vocabulary';
import { attribute, child, children, msg, xml } from '../xmpp/xml';
import { sendPresenceToRoom } from './entry';
import { reportNewDiscussion } from './listing';
import { buildRoomNick } from './names';
import { getMucSubSubscribers, subscribeMucSubEvents } from './subscriptions';

export function sendDirectInvitation(session: Session, room: string, to: string) {
  const host = `${session.userId}(${buildRoomNick(session.me)})`;
  const reason = `[[${CustomReason.INVITATION}]] ${host} invites you to join the discussion '${getNodeFromJid(room)}'`;
  const invitation = xml('x', { xmlns: XML_NS.X_CONFERENCE, jid: room, reason });
  session.send(msg({ from: session.jid, to }, invitation));
}

const firstMarker = (reason: string) => /\[\[([A-Z]+)\]\]/.exec(reason)?.[1];

/** Entering tells a room the user's name: only those of the platform's own service are entered. */
export function handleDirectMessage(session: Session, message: Element) {
  for (const invitation of children(message, 'x', XML_NS.X_CONFERENCE)) {
    const room = attribute(invitation, 'jid');
    if (!session.isRoomJid(room) || getResourceFromJid(room)) continue;
    if (firstMarker(attribute(invitation, 'reason')) !== CustomReason.INVITATION) continue;
    sendPresenceToRoom(session, room, {
      kind: 'directinvitation',
      history: 1,
      onEntered: () =>
        session.run('handleDirectMessage', reportNewDiscussion(session, getNodeFromJid(room))),
    });
  }
}

/** An invitation that the room itself hands on. */
export function handleInvitation(session: Session, message: Element, room: string) {
  if (!children(message, 'x', XML_NS.MUC_USER).some((x) => child(x, 'invite'))) return;
  sendPresenceToRoom(session, room, {
    kind: 'presence',
    onEntered: () => {
      getMucSubSubscribers(session, room);
      subscribeMucSubEvents(session, room);
    },
  });
}
