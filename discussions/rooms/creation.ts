import { Affiliation } from '../constants';
import { retrievePublicVCard } from '../people/vCards';
import type { Session } from '../session';
import type { DiscussionGuest, Participant } from '../types';
import { getBareJidFromJid } from '../xmpp/jid';
import { changeAffiliation, setRoomName } from './administration';
import { sendPresenceToRoom } from './entry';
import { sendDirectInvitation } from './invitations';
import { reportNewDiscussion, rightsOf } from './listing';
import { buildRoomName, buildRoomNick } from './names';
import { subscribeMucSubEvents } from './subscriptions';

export function createRoom(session: Session, id: string, name: string, guests: DiscussionGuest[]) {
  sendPresenceToRoom(session, session.getRoomJID(id), {
    kind: 'createroom',
    onCreated: () => setUpRoom(session, id, name, guests),
  });
}

/** The room's answer says whether it existed: the cache may be behind in both directions. */
export function startOneToOneRoom(session: Session, id: string, guest: DiscussionGuest) {
  const isKnown = session.cache.discussionExists(id);
  const open = async () => {
    if (!isKnown && !(await reportNewDiscussion(session, id))) return;
    session.callbacks.onStartOneToOneDiscussion?.(id);
    session.callbacks.onJoinDiscussion?.(id);
  };
  sendPresenceToRoom(session, session.getRoomJID(id), {
    kind: isKnown ? 'joinroom' : 'createroom',
    onEntered: () => session.run('startOneToOneDiscussion', open()),
    onCreated: () => setUpRoom(session, id, buildRoomName(session.options, [guest]), [guest]),
  });
}

const getParticipantJid = (session: Session, { id, jid }: DiscussionGuest) =>
  jid ? getBareJidFromJid(jid) : `${id}@${session.domain}`;

function setUpRoom(session: Session, id: string, name: string, guests: DiscussionGuest[]) {
  const { cache, me } = session;
  const room = session.getRoomJID(id);
  const participants = guests.map(
    (guest): Participant => ({
      avatar: guest.avatar,
      discussionId: id,
      id: guest.id,
      online: false,
      jid: getParticipantJid(session, guest),
      nick: buildRoomNick(guest),
    }),
  );
  cache.setParticipants(participants);
  cache.addParticipant({
    discussionId: id,
    id: session.userId,
    jid: session.jid,
    nick: buildRoomNick(me),
    active: true,
    avatar: me.avatar,
  });
  cache.setDiscussion({ id, name });

  session.callbacks.onCreateDiscussion?.({ id, name, rights: rightsOf(guests.length === 1) });
  if (name) setRoomName(session, room, name);
  session.callbacks.onSetParticipants?.(participants);
  for (const guest of guests) invite(session, id, guest);
  subscribeMucSubEvents(session, room);
}

/** Every guest becomes an owner: each may rename the discussion, leave it or end it. */
function invite(session: Session, discussionId: string, guest: DiscussionGuest) {
  const room = session.getRoomJID(discussionId);
  const jid = getParticipantJid(session, guest);
  const affiliation = Affiliation.OWNER;
  const reason = `Changing Affiliation Status to ${affiliation} for ${buildRoomNick(guest)} in discussion ${discussionId}`;
  changeAffiliation(session, room, { jid, affiliation, reason });
  sendDirectInvitation(session, room, jid);
  if (!session.cache.isVCardExpired(jid)) return;
  const n = { family: guest.lastName, given: guest.firstName };
  session.cache.setVCard({ jid, url: guest.avatar?.url, n });
  retrievePublicVCard(session, jid);
}
