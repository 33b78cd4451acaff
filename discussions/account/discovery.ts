import type { Session } from '../session';
import { XML_NS } from '../xmpp/vocabulary';
import { attribute, child, children, iq, isError, rawText, xml } from '../xmpp/xml';

export type DiscoInfo = {
  features: string[];
  /** The answer's extended form: each field's first value, by its name. */
  fields: Map<string, string>;
};

const discovery = (xmlns: string) => (session: Session, to: string) =>
  iq({ from: session.jid, to, type: 'get' }, xml('query', { xmlns }));

export const infoQuery = discovery(XML_NS.DISCO_INFO);
export const itemsQuery = discovery(XML_NS.DISCO_ITEMS);

/** Nothing when the answer is a refusal, or no list at all. */
export function parseItems(answer: Element): Element[] | undefined {
  const query = child(answer, 'query');
  return query && !isError(answer) ? children(query, 'item') : undefined;
}

/** A refusal reads as an answer without features. */
export function parseInfo(answer: Element): DiscoInfo {
  const query = child(answer, 'query', XML_NS.DISCO_INFO);
  const form = child(query, 'x', XML_NS.X_DATA);
  const fields = attribute(form, 'type') === 'result' ? children(form, 'field') : [];
  return {
    features: children(query, 'feature').map((feature) => attribute(feature, 'var')),
    fields: new Map(fields.map((each) => [attribute(each, 'var'), rawText(child(each, 'value'))])),
  };
}

/** Nothing when no answer comes. */
export function discoverInfos(session: Session, jid: string): Promise<DiscoInfo | undefined> {
  return session.ask('async_muc_infos', infoQuery(session, jid)).then(parseInfo, () => undefined);
}

export function storeDiscoFeatures({ features }: Session, offered: string[]) {
  if (offered.includes(XML_NS.MUCSUB)) features.mucSub.enabled = true;
  // Servers keep bookmarks in the account without announcing it.
  if (offered.length > 0) features.bookmarks.enabled = true;
}
