import { Affiliation, type Role } from '../constants';
import { unsubscribeLatestReadMessage } from '../messages/latestRead';
import { buildAvatarFromVCard, handleUserAvatar } from '../people/vCards';
import type { Session } from '../session';
import type { Participant } from '../types';
import { getBareJidFromJid, getNodeFromJid, getResourceFromJid } from '../xmpp/jid';
import { PresenceStatusCode, XML_NS } from '../xmpp/vocabulary';
import { attribute, child, children } from '../xmpp/xml';

export const statusCodeParser = (x: Element | undefined) =>
  children(x, 'status').map((status) => attribute(status, 'code'));

export function participantItemParser(item: Element, room: string, nick: string): Participant {
  const jid = attribute(item, 'jid');
  return {
    id: getNodeFromJid(jid),
    discussionId: getNodeFromJid(room),
    jid,
    nick,
    affiliation: (attribute(item, 'affiliation') as Affiliation) || undefined,
    role: (attribute(item, 'role') as Role) || undefined,
  };
}

export function parseSubscriber(element: Element | undefined, room: string) {
  const jid = attribute(element, 'jid');
  if (!jid) return undefined;
  const nick = attribute(element, 'nick');
  return { id: getNodeFromJid(jid), discussionId: getNodeFromJid(room), jid, nick };
}

/** Reports a member once the look-up of their avatar has ended, with or without one. */
export function addParticipant(session: Session, member: Participant) {
  handleUserAvatar(session, member.jid, (avatar) => {
    const participant = { ...member, avatar };
    session.cache.addParticipant(participant);
    session.callbacks.onAddParticipant?.(participant);
    if (!participant.active) return;
    session.callbacks.onParticipantPresenceChanged?.({ participant, type: 'available' });
  });
}

/** Somebody enters or leaves; the room says so itself, or in an event to its subscribers. */
export function handleParticipantPresence(session: Session, presence: Element) {
  const from = attribute(presence, 'from');
  const nick = getResourceFromJid(from);
  // The room writes its own after whatever the sender has put in.
  const x = children(presence, 'x', XML_NS.MUC_USER).pop();
  if (!nick || !x) return;
  const type = attribute(presence, 'type');
  for (const item of children(x, 'item')) {
    const member = participantItemParser(item, from, nick);
    if (type === 'unavailable') return handleUnavailable(session, from, member, x);
    if (type || !member.jid) continue;
    session.occupants.set(from, member.id);
    addParticipant(session, { ...member, jid: getBareJidFromJid(member.jid), active: true });
  }
}

function handleUnavailable(session: Session, from: string, member: Participant, x: Element) {
  const { discussionId } = member;
  const codes = statusCodeParser(x);
  // The room comes back with its members, though it says "affiliation none".
  if (codes.includes(PresenceStatusCode.SHUTDOWN)) return session.end('system-shutdown');
  const isSelf = codes.includes(PresenceStatusCode.SELF);
  session.occupants.delete(from);
  if (isSelf || child(x, 'destroy')) session.entered.delete(discussionId);
  if (member.affiliation === Affiliation.NONE) {
    if (child(x, 'destroy')) {
      session.cache.unsetDiscussion(discussionId);
      session.callbacks.onDestroyDiscussion?.(discussionId);
      unsubscribeLatestReadMessage(session, discussionId);
    }
    if (isSelf) session.callbacks.onLeaveDiscussionPermanently?.(discussionId);
  }
  if (!member.jid) return;
  const avatar = buildAvatarFromVCard(session.cache.getVCard(member.jid));
  const participant = { ...member, active: false, avatar };
  session.callbacks.onParticipantPresenceChanged?.({ participant, type: 'unavailable' });
}

export function handleSubscriberMucSubEvent(session: Session, item: Element, room: string) {
  const come = parseSubscriber(child(item, 'subscribe', XML_NS.MUCSUB), room);
  if (come) addParticipant(session, come);
  const gone = parseSubscriber(child(item, 'unsubscribe', XML_NS.MUCSUB), room);
  if (!gone) return;
  session.cache.removeParticipant(gone);
  session.callbacks.onRemoveParticipant?.(gone);
}
