import { VERSION, XmppErrorMessage, XmppErrorType } from '../constants';
import { sha1 } from '../digests';
import type { Session } from '../session';
import { getBareJidFromJid, getNodeFromJid, getResourceFromJid } from '../xmpp/jid';
import { StanzaError } from '../xmpp/stanzaError';
import { XML_NS } from '../xmpp/vocabulary';
import { attribute, child, getText, iq, isError, pres, xml } from '../xmpp/xml';
import { requestPresenceSubscription } from './roster';
import { handleUserAvatar } from './vCards';

const ONLINE_STATUS = 'Je suis en ligne 😀';
const NOT_SUBSCRIBED: string[] = [
  XmppErrorMessage.FORBIDDEN,
  XmppErrorMessage.SUBSCRIPTION_REQUIRED,
];

/** The digest by which a server recognises what this kind of client can do. */
export function generateVer(resourceType: string, features: string[]): string {
  const identity = resourceType === 'mobile' ? 'client/phone' : 'client/web';
  const text = `${identity}/discussions ${VERSION}<${[...features].sort().join('<')}<`;
  const digest = sha1(Uint8Array.from(text.split(''), (letter) => letter.charCodeAt(0)));
  return btoa(String.fromCharCode(...digest)).replace(/=+$/, '');
}

export function broadcastPresence(session: Session, features: string[]) {
  const { protocolNamespaceOrigin, resource, me } = session.options;
  const node = `${protocolNamespaceOrigin}/discussions`;
  const ver = generateVer(resource.type, [...features, XML_NS.BOOKMARKS_NOTIFY]);
  const hash = me.avatar?.hash;
  session.send(
    pres(
      { from: session.jid },
      xml('priority', {}, '1'),
      xml('c', { xmlns: XML_NS.CAPS, hash: 'sha-1', node, ver }),
      xml('show', {}, 'chat'),
      xml('status', {}, ONLINE_STATUS),
      hash && xml('x', { xmlns: XML_NS.VCARD_TEMP_UPDATE }, xml('photo', {}, hash)),
    ),
  );
}

/** Somebody has come online: their vCard is fetched before it is needed. */
export function handleInitialPresence(session: Session, presence: Element) {
  if (['priority', 'status', 'show'].some((name) => child(presence, name))) {
    handleUserAvatar(session, attribute(presence, 'from'));
  }
}

/** One of somebody's devices has gone: the server knows whether another is still there. */
export function reportLastActivity(session: Session, jid: string) {
  const to = getBareJidFromJid(jid);
  const request = iq({ from: session.jid, to, type: 'get' }, xml('query', { xmlns: XML_NS.LAST }));
  session.request('last_activity', request, (answer) => {
    const error = StanzaError.of(answer);
    if (error?.type === XmppErrorType.AUTH && NOT_SUBSCRIBED.includes(error.condition)) {
      requestPresenceSubscription(session, to);
    }
    const query = child(answer, 'query');
    if (!query || isError(answer)) return;
    const seconds = Number.parseInt(attribute(query, 'seconds'), 10) || 0;
    const status = getText(query);
    session.callbacks.onUserPresenceChanged?.({
      externalId: getNodeFromJid(jid),
      resource: { id: getResourceFromJid(jid), type: 'unavailable' },
      online: seconds === 0 && !status,
      since: status ? seconds : undefined,
      status,
    });
  });
}
