/*
 * Keeps small items for each person under named nodes, and answers orders to publish, list and
 * retract them. They are stored in the account, so all of a person's devices share them, and a
 * publication is also told to that person as a headline.
 */
import { randomUUID } from 'node:crypto';
import type { Device } from './model.ts';
import { accountOf, tell } from './state.ts';
import { attribute, bounce, children, type Element, find, PROTOCOL, type Xml, xml } from './xml.ts';

/** The one node that keeps more than its newest item. */
const BOOKMARKS = 'urn:xmpp:bookmarks:1';

export const event = (node: string, id: string, payload: Xml) => xml`
  <event xmlns="${PROTOCOL}/pubsub#event">
    <items node="${node}"><item id="${id}">${payload}</item></items>
  </event>`;

const pubsub = (content: Xml) => xml`<pubsub xmlns="${PROTOCOL}/pubsub">${content}</pubsub>`;

/** Read markers and favourites. As on the real server, a removal is told to no other device. */
export function answerPubsub({ user }: Device, request: Element, to: string) {
  // People reach no nodes but their own.
  if (to !== user) bounce('cancel', 'item-not-found');
  const { nodes } = accountOf(user);
  const [order] = children(request);
  const node = attribute(order, 'node');
  const item = find(order, 'item');
  const known = nodes.get(node);

  if (order?.nodeName === 'publish') {
    const id = attribute(item, 'id') || randomUUID();
    const payload = xml`${children(item)}`;
    // Favourites start from a copy of the known items, other nodes from an empty map. After
    // publishing "a" and then "b", favourites hold both, another node just "b".
    nodes.set(node, new Map(node === BOOKMARKS ? known : undefined).set(id, payload));
    tell(user, xml`<message from="${user}" type="headline">${event(node, id, payload)}</message>`);
    return pubsub(xml`<publish node="${node}"><item id="${id}"/></publish>`);
  }
  if (order?.nodeName === 'items' && known) {
    const items = [...known].map(([id, payload]) => xml`<item id="${id}">${payload}</item>`);
    return pubsub(xml`<items node="${node}">${items}</items>`);
  }
  if (order?.nodeName === 'retract' && known?.delete(attribute(item, 'id'))) return undefined;
  // Reached by listing an unknown node, retracting an unknown id, and orders of other kinds.
  bounce('cancel', 'item-not-found');
}
