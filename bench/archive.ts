import { Client } from '../discussions/client';
import { TEST_OPTIONS } from '../discussions/testing/options';
import {
  archived,
  body,
  pageEnd,
  startScriptedServer,
} from '../discussions/testing/scriptedServer';
import type { Measure } from './measures';
import { median } from './median';

const PAGES = 50;
const PAGE_SIZE = 20;
const ROUNDS = 15;
const ROOM = '8a4b6e10-2f3c-4d7e-b5a9-0c1d2e3f4a55';

function pageText(queryId: string, page: number) {
  const room = `${ROOM}@${TEST_OPTIONS.serviceDomains.muc}`;
  const newest = (PAGES - page) * PAGE_SIZE;
  const messages = Array.from({ length: PAGE_SIZE }, (_, index) =>
    archived(room, queryId, newest - index, `Quelqu&apos;un passe au marché demain ? (${index})`),
  );
  return body(messages.join('') + pageEnd(room, queryId, newest, newest - PAGE_SIZE + 1));
}

function time(work: () => unknown) {
  const began = performance.now();
  work();
  return performance.now() - began;
}

/** From the arrival of each answer's text to the host's last callback. */
async function readArchive() {
  const server = startScriptedServer();
  let reported = 0;
  const onMessageResult = () => {
    reported += 1;
  };
  const client = Client.create({ ...TEST_OPTIONS, callbacks: { onMessageResult } });
  await client.connectWithSession();
  let reading = 0;
  let parsing = 0;
  for (let page = 0; page < PAGES; page += 1) {
    const text = pageText(client.getMessages(ROOM) ?? '', page);
    await new Promise((sent) => setTimeout(sent));
    // Text that was joined from pieces is made whole by its first reader: that is neither's work.
    const received = new TextDecoder().decode(new TextEncoder().encode(text));
    parsing += time(() => new DOMParser().parseFromString(received, 'text/xml'));
    reading += time(() => server.open[0]?.finish(200, received));
  }
  client.resetConnection();
  if (reported !== PAGES * PAGE_SIZE) throw new Error(`Only ${reported} messages were reported`);
  return reading / parsing;
}

export async function measureArchive(): Promise<Measure> {
  const ratios: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) ratios.push(await readArchive());
  const name = "1,000 messages of a chat's archive, against parsing their text";
  return { name, value: median(ratios), budget: 2 };
}
