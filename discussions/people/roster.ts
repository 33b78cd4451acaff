import type { RosterContact } from '../cache';
import { buildRoomNick } from '../rooms/names';
import type { Session } from '../session';
import { getBareJidFromJid } from '../xmpp/jid';
import { XML_NS } from '../xmpp/vocabulary';
import { attribute, child, children, iq, pres, xml } from '../xmpp/xml';

/** Once in a session: a refusal has the roster read again, which would ask again. */
export function requestPresenceSubscription(session: Session, jid: string) {
  const to = getBareJidFromJid(jid);
  if (!to || session.askedForPresence.has(to)) return;
  session.askedForPresence.add(to);
  const nick = xml('nick', { xmlns: XML_NS.NICK }, buildRoomNick(session.me));
  session.send(pres({ from: session.bareJid, to, type: 'subscribe' }, nick));
}

export function handleSubscribe(session: Session, from: string) {
  session.send(pres({ from: session.bareJid, to: getBareJidFromJid(from), type: 'subscribed' }));
}

const parseContacts = (stanza: Element): RosterContact[] =>
  children(child(stanza, 'query', XML_NS.ROSTER), 'item').map((item) => ({
    jid: attribute(item, 'jid'),
    ask: attribute(item, 'ask') || undefined,
    subscription: attribute(item, 'subscription') || undefined,
  }));

export function requestRoster(session: Session) {
  const request = iq({ from: session.jid, type: 'get' }, xml('query', { xmlns: XML_NS.ROSTER }));
  session.request('getroster', request, (answer) => {
    for (const contact of parseContacts(answer)) {
      const { jid, subscription, ask } = contact;
      if (subscription === 'from' || (subscription === 'none' && ask !== 'subscribe')) {
        requestPresenceSubscription(session, jid);
      }
      session.cache.setContact(contact);
    }
  });
}

export function handleRosterPush(session: Session, push: Element) {
  const [contact] = parseContacts(push);
  if (contact) session.cache.setContact(contact);
}
