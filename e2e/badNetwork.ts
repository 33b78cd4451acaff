import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

const headers = { 'Content-Type': 'text/xml; charset=utf-8' };

export const postTo = (url: string) => async (body: string) =>
  (await fetch(url, { method: 'POST', headers, body })).text();

/** One request of the app on its way, and what the network does with it. */
export type Passage = {
  body: string;
  /** Which of the app's sessions it belongs to, counted from 1. */
  session: number;
  /** It only asks for news. */
  isPoll: boolean;
  /** Awaited before the server gets the request. */
  before?: Promise<unknown>;
  isRefused?: boolean;
  answer?: string;
};

/** Stands between the app and the chat server at `url`, as a mobile network does. */
export async function startBadNetwork(url: string) {
  const sids: string[] = [];
  const lostTexts = new Set<string>();
  const passages: Passage[] = [];

  const proxy = createServer(async (request, response) => {
    response.setHeader('Access-Control-Allow-Origin', '*');
    response.setHeader('Access-Control-Allow-Headers', 'Content-Type');
    response.setHeader('Access-Control-Max-Age', '600');
    if (request.method === 'OPTIONS') return void response.end();
    const body = String(Buffer.concat(await request.toArray().catch(() => [])));
    const sid = /sid="(.*?)"/.exec(body)?.[1];
    if (!sid) return void response.destroy();
    if (!sids.includes(sid)) sids.push(sid);
    const isPoll = /^<body[^>]*\/>$/.test(body);
    const passage: Passage = { body, session: sids.indexOf(sid) + 1, isPoll };
    passages.push(passage);
    network.treat(passage);
    if (passage.isRefused) return void response.writeHead(502).end();
    await passage.before;
    const answer = await postTo(url)(body).catch(() => undefined);
    passage.answer = answer;
    if (answer === undefined) return void response.destroy();
    const lost = [...lostTexts].find((text) => answer.includes(text));
    if (lost) lostTexts.delete(lost);
    else response.writeHead(200, headers).end(answer);
  });
  await once(proxy.listen(0, '127.0.0.1'), 'listening');

  const hasAnswered = (text: string) => passages.some(({ answer }) => answer?.includes(text));
  const network = {
    url: `http://127.0.0.1:${(proxy.address() as AddressInfo).port}/http-bind`,
    passages,
    /** Decides the fate of each request as it comes. */
    treat: (_passage: Passage): void => {},
    /** Of the next answer with this text the phone never learns: it gets no error either. */
    loseAnswerWith: (text: string) => void lostTexts.add(text),
    hasAnswered,
    /** The server holds a poll, and has answered every question of that session. */
    isIdle() {
      const last = passages.at(-1);
      const asked = passages
        .filter(({ session }) => session === last?.session)
        .flatMap(({ body }) => [...body.matchAll(/<iq [^>]*?\bid="(.*?)"/g)]);
      return !!last?.isPoll && !last.answer && asked.every(([, id = '']) => hasAnswered(id));
    },
    countSessions: () => sids.length,
    stop() {
      proxy.closeAllConnections();
      proxy.close();
    },
  };
  return network;
}

export type BadNetwork = Awaited<ReturnType<typeof startBadNetwork>>;
