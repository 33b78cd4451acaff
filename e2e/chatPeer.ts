import { randomUUID } from 'node:crypto';
import { prebind } from '../local-platform/chat/prebind.ts';
import { postTo } from './badNetwork.ts';

const MUC = 'http://jabber.org/protocol/muc';
/** Well within the minute for which the server keeps a silent session. */
const KEEP_ALIVE_MS = 20_000;

const roomOf = (id: string) => `${id}@muc.localhost`;
const jidOf = (login: string) => `person-${login}@localhost`;

/** Somebody with another client, on a perfect network. Each call ends when the server has done it. */
export async function connectPeer(url: string, login: string, nick: string) {
  const post = postTo(url);
  const session = await prebind(post, `person-${login}`, `desk-${randomUUID()}`);
  if (!session) throw new Error(`The chat server has refused ${login}`);
  let rid = session.request_id;
  let turn: Promise<unknown> = Promise.resolve();

  /** Sends the stanzas, and gives all that came until `witness` has answered a question after them. */
  function send(stanzas = '', witness = 'localhost') {
    const exchange = turn.then(async () => {
      const id = randomUUID();
      const question = `<iq type="get" id="${id}" to="${witness}"><query xmlns="http://jabber.org/protocol/disco#info"/></iq>`;
      let content = `${stanzas}${question}`.replace(
        /<(iq|message|presence) /g,
        '$&xmlns="jabber:client" ',
      );
      let heard = '';
      for (; !heard.includes(id); content = '') {
        heard += await post(
          `<body xmlns="http://jabber.org/protocol/httpbind" rid="${rid++}" sid="${session?.session_id}">${content}</body>`,
        );
        if (/type=.terminate/.test(heard)) throw new Error(`${login}'s session has ended`);
      }
      return heard;
    });
    turn = exchange.catch(() => {});
    return exchange;
  }
  const keepAlive = setInterval(() => send().catch(() => {}), KEEP_ALIVE_MS);

  const enter = (id: string) =>
    send(`<presence to="${roomOf(id)}/${nick}"><x xmlns="${MUC}"/></presence>`, roomOf(id));

  return {
    send,
    enter,
    stop: () => clearInterval(keepAlive),
    /** Gives the discussion's id. */
    async create(name: string, guests: string[]) {
      const id = randomUUID();
      const room = roomOf(id);
      await enter(id);
      const invitations = guests.map(
        (guest) =>
          `<iq type="set" id="a" to="${room}"><query xmlns="${MUC}#admin"><item affiliation="owner" jid="${jidOf(guest)}"/></query></iq>` +
          `<message to="${jidOf(guest)}"><x xmlns="jabber:x:conference" jid="${room}" reason="[[INVITATION]]"/></message>`,
      );
      await send(
        `<iq type="set" id="n" to="${room}"><query xmlns="${MUC}#owner"><x xmlns="jabber:x:data" type="submit"><field var="FORM_TYPE"><value>${MUC}#roomconfig</value></field><field var="muc#roomconfig_roomname"><value>${name} ⊹</value></field></x></query></iq>` +
          `<iq type="set" id="s" to="${room}"><subscribe xmlns="urn:xmpp:mucsub:0" nick="${nick}"><event node="urn:xmpp:mucsub:nodes:subscribers"/></subscribe></iq>` +
          invitations.join(''),
        room,
      );
      return id;
    },
    say: (id: string, text: string, more = '') =>
      send(
        `<message type="groupchat" to="${roomOf(id)}"><body>${text}</body>${more}</message>`,
        roomOf(id),
      ),
    /** Makes the server answer that person's held request, with nothing that the app would show. */
    nudge: (other: string, text = 'nudge') =>
      send(`<message to="${jidOf(other)}" type="headline"><body>${text}</body></message>`),
    /** The texts in the room's archive, oldest first. */
    async archive(id: string) {
      const heard = await send(
        `<iq type="set" id="q" to="${roomOf(id)}"><query xmlns="urn:xmpp:mam:2"><set xmlns="http://jabber.org/protocol/rsm"><max>250</max></set></query></iq>`,
        roomOf(id),
      );
      return [...heard.matchAll(/<forwarded.*?<body>([^<]*)/gs)].map(([, text]) => text);
    },
  };
}

export type Peer = Awaited<ReturnType<typeof connectPeer>>;
