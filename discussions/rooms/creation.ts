import { Affiliation } from '../constants';
import { retrievePublicVCard } from '../people/vCards';
import type { Session } from '../session';
import type { DiscussionGuest, Participant } from '../types';
import { getBareJidFromJid, isSameBareJid } from '../xmpp/jid';
import { changeAffiliation, getOwnerJids, setRoomName } from './administration';
import { sendPresenceToRoom } from './entry';
import { sendDirectInvitation } from './invitations';
import { reportNewDiscussion, rightsOf } from './listing';
import { buildRoomNick } from './names';
import { subscribeMucSubEvents } from './subscriptions';

/**
 * Begins a discussion, or finishes one whose beginning was cut off. The room's answers say which:
 * the cache may be behind in both directions.
 */
export function startRoom(session: Session, id: string, name: string, guests: DiscussionGuest[]) {
  const room = session.getRoomJID(id);
  const isKnown = session.cache.discussionExists(id);
  const setUp = () => setUpRoom(session, id, name, guests);
  const askOwners = () => getOwnerJids(session, room);
  const open = async () => {
    const owners = await ownersOnEntry;
    const jids = guests.map((guest) => getParticipantJid(session, guest));
    // All guests are invited at once: one who is an owner shows that it was done.
    const isWhole = owners?.some((owner) => jids.some((jid) => isSameBareJid(owner, jid))) ?? true;
    if (!isWhole) return setUp();
    if (!isKnown) await reportNewDiscussion(session, id);
    session.callbacks.onStartOneToOneDiscussion?.(id);
    session.callbacks.onJoinDiscussion?.(id);
  };
  sendPresenceToRoom(session, room, {
    kind: isKnown ? 'joinroom' : 'createroom',
    onEntered: () => session.run('startRoom', open()),
    onCreated: setUp,
  });
  // The second question makes the transport miss an answer that was lost: then the session ends.
  const ownersOnEntry = askOwners()
    .catch(askOwners)
    .catch(() => undefined);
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
