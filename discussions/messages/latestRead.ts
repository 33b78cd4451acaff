/*
 * Keeps the marker of the latest read message on the user's account through pubsub, one node per
 * discussion. Publishing replaces the marker. Retrieval feeds its answer into the same handler
 * that takes pubsub events, so both reach the application through `onLatestReadMessageUpdated`.
 * Node names and the payload's namespace both come from the configured origin, so a change there
 * loses sight of markers stored before.
 */
import { NO_MESSAGE_ID } from '../constants';
import type { Session } from '../session';
import type { LatestReadMessage } from '../types';
import { getNodeFromJid } from '../xmpp/jid';
import { XML_NS } from '../xmpp/vocabulary';
import { attribute, child, children, iq, submittedForm, xml } from '../xmpp/xml';

const namespace = ({ options }: Session) =>
  `${options.protocolNamespaceOrigin}/protocol/latestread`;

/** The user's account has one node for each discussion, with one item: the marker. */
const getLatestReadMessageNode = (session: Session, discussionId: string) =>
  `${namespace(session)}-${discussionId}`;

/**
 * Matches by prefix, since the discussion's id follows the namespace in each node's name.
 */
export const isLatestReadNode = (session: Session, node: string) =>
  node.startsWith(namespace(session));

const pubsub = (...content: Element[]) => xml('pubsub', { xmlns: XML_NS.PUBSUB }, ...content);

/** A marker without a real id would take the place of the real one. */
export function publishLatestReadMessage(session: Session, marker: LatestReadMessage) {
  const { id, discussionId, readAt, readBy } = marker;
  if (!id || id === NO_MESSAGE_ID) return;
  const message = xml('message', {
    id,
    room: session.getRoomJID(discussionId),
    readat: readAt || undefined,
    readby: readBy || undefined,
  });
  const item = xml('item', {}, xml('latestread', { xmlns: namespace(session) }, message));
  // Travels with the publish request, so that the node holds a single item and a new marker pushes
  // out the old one.
  const keepOne = submittedForm(XML_NS.PUBSUB_PUBLISH_OPTIONS, { 'pubsub#max_items': '1' });
  const content = pubsub(
    xml('publish', { node: getLatestReadMessageNode(session, discussionId) }, item),
    xml('publish-options', {}, keepOne),
  );
  session.request('latestmessage', iq({ from: session.jid, type: 'set' }, content));
}

export function retrieveLatestReadMessage(session: Session, discussionId: string) {
  const node = getLatestReadMessageNode(session, discussionId);
  const content = pubsub(xml('items', { node, max_items: 1 }));
  // The items sit inside `pubsub` in the answer, so they are unwrapped here before the handler
  // gets them.
  session.request('latestmessage', iq({ type: 'get', to: session.bareJid }, content), (answer) =>
    handleLatestReadMessagePepEvent(session, child(child(answer, 'pubsub'), 'items')),
  );
}

/**
 * Expects the `items` element itself, not the stanza around it. An item without a marker inside is
 * skipped, and the others are still reported.
 */
export function handleLatestReadMessagePepEvent(session: Session, items: Element | undefined) {
  for (const item of children(items, 'item')) {
    const message = child(child(item, 'latestread'), 'message');
    if (!message) continue;
    // An empty `readby` or `readat` is reported as undefined. The discussion is taken from the
    // room's address in the marker, not from the node's name.
    session.callbacks.onLatestReadMessageUpdated?.({
      id: attribute(message, 'id'),
      discussionId: getNodeFromJid(attribute(message, 'room')),
      readBy: attribute(message, 'readby') || undefined,
      readAt: attribute(message, 'readat') || undefined,
    });
  }
}

export function unsubscribeLatestReadMessage(session: Session, discussionId: string) {
  const node = getLatestReadMessageNode(session, discussionId);
  const content = pubsub(xml('unsubscribe', { node, jid: session.bareJid }));
  // Addressed to the pubsub service, unlike publishing, which names no recipient, and retrieval,
  // which asks the user's bare address.
  const to = session.services.pubsub;
  session.request('latestmessage', iq({ from: session.jid, type: 'set', to }, content));
}
