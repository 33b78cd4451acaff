import { removeBookmark } from '../account/favorites';
import { Affiliation } from '../constants';
import { fetchArchivedMessages } from '../messages/archive';
import { unsubscribeLatestReadMessage } from '../messages/latestRead';
import type { Session } from '../session';
import { getNodeFromJid } from '../xmpp/jid';
import { changeAffiliation } from './administration';
import { exitRoom, sendPresenceToRoom } from './entry';
import { buildRoomNick } from './names';
import { unsubscribeToMucSubEvents } from './subscriptions';

/** Enters the room, then fetches its newest `limit` messages. */
export function joinRoom(session: Session, room: string, limit = 0) {
  sendPresenceToRoom(session, room, {
    kind: 'joinroom',
    onEntered: () => {
      session.callbacks.onJoinDiscussion?.(getNodeFromJid(room));
      if (limit > 0) fetchArchivedMessages(session, room, { limit });
    },
  });
}

export function leavePermanently(session: Session, room: string) {
  const discussionId = getNodeFromJid(room);
  const reason = `${buildRoomNick(session.me)} left discussion ${discussionId} permanently`;
  exitRoom(session, room);
  changeAffiliation(session, room, { jid: session.jid, affiliation: Affiliation.NONE, reason });
  unsubscribeToMucSubEvents(session, room);
  unsubscribeLatestReadMessage(session, discussionId);
  removeBookmark(session, room);
}
