import type { Session } from '../session';
import { StanzaError } from '../xmpp/stanzaError';
import { XML_NS } from '../xmpp/vocabulary';
import { iq, submittedForm, xml } from '../xmpp/xml';

function order(session: Session, content: Element) {
  session.request('push', iq({ type: 'set' }, content), (answer) => {
    const error = StanzaError.of(answer);
    if (error) session.logger.warn('WARN', `Push: ${content.nodeName} refused`, error.condition);
  });
}

export function handleMobileConnect(session: Session) {
  const { mobileOptions } = session.options;
  if (!mobileOptions) return;
  const { pushServerComponentJID: jid, pushToken, pushModuleName: pushModule } = mobileOptions;
  if (!mobileOptions.enablePushNotifications) return disablePushNotifications(session, jid);
  const form = pushModule && submittedForm(XML_NS.PUBSUB_PUBLISH_OPTIONS, { pushModule });
  order(session, xml('enable', { xmlns: XML_NS.PUSH, jid, node: pushToken }, form));
}

/** Without a push token as `node`, on all the user's devices. */
export function disablePushNotifications(session: Session, jid: string, node?: string) {
  order(session, xml('disable', { xmlns: XML_NS.PUSH, jid, node }));
}
