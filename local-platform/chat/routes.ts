import { type Call, Page, type Routes, refuse } from '../call.ts';
import { findPerson, fullName, seeded, world } from '../world.ts';
import { answerBosh, endChatSessions, endChatWaits } from './bosh.ts';
import { say } from './messages.ts';
import { jidOf, ROOM_SERVICE } from './model.ts';
import { prebind } from './prebind.ts';
import { room as newDiscussion } from './seed.ts';
import { accountOf, chat } from './state.ts';
import { chatFilePages } from './uploads.ts';
import { nodeOf, xml } from './xml.ts';

/** The BOSH address of a real server that takes the place of the platform's own. */
const elsewhere = seeded(() => ({ url: '' }));

const originOf = ({ headers }: Call) => `http://${headers.host}`;

async function postElsewhere(body: string) {
  const headers = { 'Content-Type': 'text/xml; charset=utf-8' };
  return (await fetch(elsewhere.url, { method: 'POST', headers, body })).text();
}

export const chatRoutes: Routes = {
  'POST /discussions/sessions': async (call) => {
    const { resource = '' } = call.body as { resource?: string };
    const post = elsewhere.url ? postElsewhere : (body: string) => answerBosh(body, originOf(call));
    return (await prebind(post, call.me.external_id, resource)) ?? refuse('unavailable-service');
  },
};

export const chatPages: Routes = {
  'POST /bosh': async (call) =>
    new Page(await answerBosh(String(call.body), originOf(call)), {
      'Content-Type': 'text/xml; charset=utf-8',
    }),
  ...chatFilePages,
};

type Writing = { login: string; discussionId: string; text?: string; attachedUrl?: string };

const loginsOf = (users: Set<string>) =>
  world.people.filter((person) => users.has(jidOf(person))).map(({ login }) => login);

export const chatOrders: Routes = {
  'GET /control/chat/discussions': () =>
    [...chat.rooms.values()].map(({ jid, name, owners, messages }) => ({
      id: nodeOf(jid),
      name,
      members: loginsOf(owners),
      messages: messages.length,
    })),

  /** That person's devices, with the discussions they are in; markers and favourites as stored. */
  'GET /control/chat/people/:login': ({ params }) => {
    const user = jidOf(findPerson(params.login ?? ''));
    const { pushTokens, nodes } = accountOf(user);
    const devices = [...chat.devices].filter((device) => device.user === user);
    const rooms = [...chat.rooms.values()];
    return {
      devices: devices.map((device) => ({
        jid: device.jid,
        inside: rooms.filter(({ inside }) => inside.has(device)).map(({ jid }) => nodeOf(jid)),
      })),
      pushTokens: [...pushTokens],
      stored: [...nodes.values()].flatMap((items) =>
        [...items].map(([id, { text }]) => ({ id, text })),
      ),
    };
  },

  /** Somebody with another client makes a discussion: its members find it at their next listing. */
  'POST /control/chat/create': ({ body }) => {
    const { id, name, logins } = body as { id: string; name: string; logins: string[] };
    const made = newDiscussion(id, name, logins, []);
    chat.rooms.set(made.jid, made);
  },

  /** Somebody writes without an app. Answers the message's id. */
  'POST /control/chat/write': ({ body }) => {
    const { login, discussionId, attachedUrl, text = attachedUrl } = body as Writing;
    const person = findPerson(login);
    const room = chat.rooms.get(`${discussionId}@${ROOM_SERVICE}`) ?? refuse('error-doesnt-exist');
    const file = attachedUrl && xml`<x xmlns="jabber:x:oob"><url>${attachedUrl}</url></x>`;
    const nick = room.subscribers.get(jidOf(person)) ?? fullName(person);
    return { id: say(room, jidOf(person), nick, xml`<body>${text}</body>${file}`).id };
  },

  /** For a test that plays the time: the server's own clock doesn't follow it. */
  'POST /control/chat/waits/end': endChatWaits,

  /** As after a long absence: the server knows that person's sessions no more. */
  'POST /control/chat/sessions/end': ({ body }) =>
    endChatSessions(jidOf(findPerson((body as { login: string }).login))),

  /** Until the next reset, sessions are opened at this BOSH address. */
  'POST /control/chat/server': ({ body }) => {
    elsewhere.url = (body as { url: string }).url;
  },
};
