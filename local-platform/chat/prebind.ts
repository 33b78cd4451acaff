/*
 * Logs in over HTTP in four requests, each sent after the answer to the one before: open,
 * authenticate, restart the stream, bind the resource. The result holds what is needed to go on
 * with the session.
 */
import { randomInt } from 'node:crypto';
import { PASSWORD } from '../accounts.ts';
import { BIND, HTTPBIND, SASL } from './bosh.ts';
import { DOMAIN } from './model.ts';
import { attribute, find, parse, textOf, type Xml, xml } from './xml.ts';

/** Logs in at a chat server for somebody, whose app then takes the session over. */
export async function prebind(
  post: (body: string) => Promise<string>,
  name: string,
  resource: string,
) {
  // Each request uses the next number. Starting at 1000, the four use 1000 to 1003, and the
  // returned `request_id` is 1004, the first unused one.
  let rid = randomInt(2 ** 31);
  const ask = async (attributes: Xml, content?: Xml) => {
    const body = xml`<body xmlns="${HTTPBIND}" rid="${rid++}" ${attributes}>${content}</body>`;
    return parse(await post(body.text));
  };
  const stream = xml`to="${DOMAIN}" xmlns:xmpp="urn:xmpp:xbosh"`;

  const opened = await ask(xml`${stream} wait="60" hold="1" ver="1.6" xmpp:version="1.0"`);
  const session_id = attribute(opened, 'sid');
  const sid = xml`sid="${session_id}"`;
  const secret = Buffer.from(`\0${name}\0${PASSWORD}`).toString('base64');
  const verdict = await ask(sid, xml`<auth xmlns="${SASL}" mechanism="PLAIN">${secret}</auth>`);
  // A refused login gives no session to take over.
  if (!find(verdict, 'success')) return undefined;
  await ask(xml`${sid} ${stream} xmpp:restart="true"`);
  const bind = xml`<bind xmlns="${BIND}"><resource>${resource}</resource></bind>`;
  const bound = await ask(sid, xml`<iq xmlns="jabber:client" type="set" id="bind">${bind}</iq>`);
  return { session_id, request_id: rid, user_id: textOf(bound, 'jid') };
}
