import { itemsQuery, parseItems } from '../account/discovery';
import { retrieveBookmarks } from '../account/favorites';
import { DiscussionRight, XmppErrorMessage } from '../constants';
import { fetchLastMessage } from '../messages/archive';
import { retrieveLatestReadMessage } from '../messages/latestRead';
import type { Session } from '../session';
import type { Discussion, RoomPostActions } from '../types';
import { getNodeFromJid } from '../xmpp/jid';
import { StanzaError } from '../xmpp/stanzaError';
import { attribute } from '../xmpp/xml';
import { getOwnerJids } from './administration';
import { sendPresenceToRoom } from './entry';
import { formatRoomName, isOneToOneRoomId } from './names';
import { getRoomName } from './occupants';
import { getMucSubSubscribers, subscribeMucSubEvents } from './subscriptions';

export const ALL_POST_ACTIONS: RoomPostActions = {
  retrieveLatestReadMessage: true,
  handleMucSubActions: true,
  sendPresenceToRoom: true,
  fetchLastMessage: true,
  getBookmarks: true,
};

export const rightsOf = (isOneToOne: boolean): DiscussionRight[] =>
  isOneToOne
    ? [DiscussionRight.DESTROY]
    : [DiscussionRight.UPDATE, DiscussionRight.LEAVE_PERMANENTLY, DiscussionRight.DESTROY];

function describeRoom(session: Session, id: string, roomName: string): Discussion {
  const title = formatRoomName(session.options, roomName);
  // The service lists a room without a name under its id.
  const name = title === id ? '' : title;
  return { id, name, rights: rightsOf(isOneToOneRoomId(id)) };
}

function parseDiscussions(session: Session, answer: Element): Discussion[] | undefined {
  return parseItems(answer)?.flatMap((item) => {
    const id = getNodeFromJid(attribute(item, 'jid'));
    // A list that the service has cut ends with an item that is no room.
    return id ? describeRoom(session, id, attribute(item, 'name')) : [];
  });
}

export function discoverMucRooms(session: Session, actions: RoomPostActions) {
  session.request('iq', itemsQuery(session, session.services.muc), (answer) => {
    const discussions = parseDiscussions(session, answer);
    if (!discussions) return;
    for (const discussion of discussions) session.cache.setDiscussion(discussion);
    session.callbacks.onGetDiscussions?.(discussions);
    for (const { id } of discussions) executeRoomActions(session, id, actions);
    if (actions.getBookmarks && session.features.bookmarks.enabled) retrieveBookmarks(session);
  });
}

export async function discoverMucRoomsAsync(session: Session): Promise<Discussion[]> {
  const answer = await session.ask('iq', itemsQuery(session, session.services.muc));
  const discussions = parseDiscussions(session, answer);
  if (!discussions) throw StanzaError.of(answer) ?? new Error('The room service gave no list');
  return discussions;
}

/** The user has entered a room that the host doesn't know. One that the service leaves out is asked itself. */
export async function reportNewDiscussion(session: Session, id: string) {
  const discussions = await discoverMucRoomsAsync(session);
  let discussion = discussions.find((each) => each.id === id);
  if (!discussion) {
    discussion = describeRoom(session, id, await getRoomName(session, session.getRoomJID(id)));
    discussions.push(discussion);
  }
  executeRoomActions(session, id, ALL_POST_ACTIONS);
  session.cache.setDiscussion(discussion);
  session.callbacks.onGetDiscussions?.(discussions);
}

/** What a room says to whoever isn't in it, and the service of one that has ended. */
const REFUSALS: string[] = [XmppErrorMessage.FORBIDDEN, XmppErrorMessage.ITEM_NOT_FOUND];

/**
 * Enters a room that no listing has entered: the service leaves out those that are busy. It is asked
 * first, for one that has ended would be created anew.
 */
export async function enterUnlistedRoom(session: Session, id: string) {
  if (session.entered.has(id)) return;
  const ask = () =>
    getOwnerJids(session, session.getRoomJID(id)).then(
      () => '',
      (failure: Partial<StanzaError>) => failure.condition,
    );
  // The second question makes the transport miss an answer that was lost: then the session ends.
  const refusal = (await ask()) ?? (await ask());
  if (refusal === undefined) return;
  if (REFUSALS.includes(refusal)) {
    session.cache.unsetDiscussion(id);
    session.callbacks.onLeaveDiscussionPermanently?.(id);
  } else if (!session.entered.has(id)) executeRoomActions(session, id, ALL_POST_ACTIONS);
}

function executeRoomActions(session: Session, discussionId: string, actions: RoomPostActions) {
  const room = session.getRoomJID(discussionId);
  if (actions.retrieveLatestReadMessage) retrieveLatestReadMessage(session, discussionId);
  // A subscription would create a room that has ended, and the entry then not notice it.
  if (actions.sendPresenceToRoom) sendPresenceToRoom(session, room);
  if (actions.handleMucSubActions) {
    subscribeMucSubEvents(session, room);
    getMucSubSubscribers(session, room);
  }
  if (actions.fetchLastMessage) fetchLastMessage(session, room);
}
