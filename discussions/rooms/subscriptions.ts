import { requestPresenceSubscription } from '../people/roster';
import type { Session } from '../session';
import { getBareJidFromJid } from '../xmpp/jid';
import { XML_NS } from '../xmpp/vocabulary';
import { child, children, iq, xml } from '../xmpp/xml';
import { requestUnderFreeNickname } from './entry';
import { addParticipant, parseSubscriber } from './participants';

const NODES = [
  XML_NS.MUCSUB_NODE_PRESENCE,
  XML_NS.MUCSUB_NODE_SUBSCRIBERS,
  XML_NS.MUCSUB_NODE_MESSAGES,
  XML_NS.MUCSUB_NODE_SUBJECT,
  XML_NS.MUCSUB_NODE_AFFILIATIONS,
  XML_NS.MUCSUB_NODE_CONFIG,
];

const xmlns = XML_NS.MUCSUB;

/** A subscriber belongs to a room also while away: the others list them, and push reaches them. */
export function subscribeMucSubEvents(session: Session, room: string) {
  if (!session.features.mucSub.enabled) return;
  requestUnderFreeNickname(session, room, 'mucsub-subscribe', (nick) =>
    iq(
      { to: room, type: 'set' },
      xml('subscribe', { xmlns, nick }, ...NODES.map((node) => xml('event', { node }))),
    ),
  );
}

export function unsubscribeToMucSubEvents(session: Session, room: string) {
  const request = iq({ to: room, type: 'set' }, xml('unsubscribe', { xmlns }));
  session.request('mucsub-unsubscribe', request);
}

export function getMucSubSubscribers(session: Session, room: string) {
  if (!session.features.mucSub.enabled) return;
  const request = iq(
    { from: session.bareJid, to: room, type: 'get' },
    xml('subscriptions', { xmlns }),
  );
  session.request('mucsub-subscribers', request, (answer) => {
    for (const subscription of children(child(answer, 'subscriptions'), 'subscription')) {
      const subscriber = parseSubscriber(subscription, room);
      if (!subscriber) continue;
      addParticipant(session, { ...subscriber, jid: getBareJidFromJid(subscriber.jid) });
      requestPresenceSubscription(session, subscriber.jid);
    }
  });
}
