import { handleBookmarkEvent } from './account/favorites';
import { handleGroupMessageResult } from './messages/archive';
import { handleLatestReadMessagePepEvent, isLatestReadNode } from './messages/latestRead';
import { handleGroupChatMessage } from './messages/live';
import { handleInitialPresence, reportLastActivity } from './people/presence';
import { handleRosterPush, handleSubscribe, requestRoster } from './people/roster';
import { handleDirectMessage, handleInvitation } from './rooms/invitations';
import { handleParticipantPresence, handleSubscriberMucSubEvent } from './rooms/participants';
import type { Session } from './session';
import { getDomainFromJid, getResourceFromJid, isSameBareJid } from './xmpp/jid';
import { XML_NS } from './xmpp/vocabulary';
import { attribute, child, children } from './xmpp/xml';

/** Everything that comes unasked. Who may say what is decided here: the rest is dropped. */
export function routeStanza(session: Session, stanza: Element) {
  const { nodeName } = stanza;
  const from = attribute(stanza, 'from');
  const type = attribute(stanza, 'type');
  if (nodeName === 'iq') {
    if (type === 'set' && isOwnAccount(session, from)) handleRosterPush(session, stanza);
  } else if (type === 'error') {
    session.handleStanzaError(stanza);
  } else if (!from) {
    session.logger.warn('WARN', `Missing "from" attribute in ${nodeName} stanza`);
  } else if (nodeName === 'message') {
    routeMessage(session, stanza, from, type);
  } else if (nodeName === 'presence') {
    routePresence(session, stanza, from, type);
  }
}

const isOwnAccount = (session: Session, from: string) => !from || from === session.bareJid;

function routePresence(session: Session, presence: Element, from: string, type: string) {
  if (session.isRoomJid(from)) return handleParticipantPresence(session, presence);
  if (getDomainFromJid(from) !== session.domain) {
    return session.logger.debug('DEBUG', `NOT MANAGED ${from}`);
  }
  switch (type) {
    case '':
      return handleInitialPresence(session, presence);
    case 'unavailable':
      return reportLastActivity(session, from);
    case 'subscribe':
      return handleSubscribe(session, from);
    case 'subscribed':
    case 'unsubscribed':
      return requestRoster(session);
  }
}

function routeMessage(session: Session, message: Element, from: string, type: string) {
  if (getResourceFromJid(from)) {
    if (type !== 'groupchat') handleDirectMessage(session, message);
    else if (session.isRoomJid(from)) handleGroupChatMessage(session, message);
  } else if (session.isRoomJid(from)) {
    const result = child(message, 'result', XML_NS.MAM_2);
    if (result) return handleGroupMessageResult(session, result, from);
    handleInvitation(session, message, from);
    routeRoomEvent(session, eventItems(message), from);
  } else if (isOwnAccount(session, from)) {
    routeAccountEvent(session, eventItems(message));
  }
}

const eventItems = (message: Element) =>
  child(child(message, 'event', XML_NS.PUBSUB_EVENT), 'items');

/** What a room tells its subscribers. */
function routeRoomEvent(session: Session, items: Element | undefined, room: string) {
  const node = attribute(items, 'node');
  for (const item of children(items, 'item')) {
    if (node === XML_NS.MUCSUB_NODE_SUBSCRIBERS) handleSubscriberMucSubEvent(session, item, room);
    const presence = node === XML_NS.MUCSUB_NODE_PRESENCE && child(item, 'presence');
    if (presence && isSameBareJid(attribute(presence, 'from'), room)) {
      handleParticipantPresence(session, presence);
    }
  }
}

/** What one of the user's devices has changed. */
function routeAccountEvent(session: Session, items: Element | undefined) {
  if (!items) return;
  const node = attribute(items, 'node');
  if (node === XML_NS.BOOKMARKS) handleBookmarkEvent(session, items);
  else if (isLatestReadNode(session, node)) handleLatestReadMessagePepEvent(session, items);
}
