import './testing/phoneRequests';
import { once } from 'node:events';
import { createServer, type IncomingHttpHeaders } from 'node:http';
import type { AddressInfo } from 'node:net';
import axios from 'axios';
import { ApiClient } from './apiClient';

let origin: string;
let received: { headers: IncomingHttpHeaders; body: string }[];
/** Without one, the connection breaks. */
let answer: object | undefined;

const server = createServer(async (request, response) => {
  received.push({ headers: request.headers, body: (await request.toArray()).join('') });
  if (answer) response.end(JSON.stringify(answer));
  else response.destroy();
});

beforeAll(async () => {
  await once(server.listen(0, 'localhost'), 'listening');
  origin = `http://localhost:${(server.address() as AddressInfo).port}`;
});
afterAll(() => void server.close());
beforeEach(() => {
  received = [];
});

const startSession = () => ApiClient.create(origin, 'token').startSession('abc', 'mobile');

test('the token goes to the platform, and never to the upload host', async () => {
  answer = { result: { session_id: 's' } };
  expect(await startSession()).toEqual({ session_id: 's' });
  await ApiClient.create(origin, 'token').uploadFile(Uint8Array.of(65), origin, { 'X-Slot': 'a' });
  expect(received).toMatchObject([
    { headers: { authorization: 'Bearer token' }, body: '{"resource":"kelvaromobile-abc"}' },
    { headers: { 'x-slot': 'a', 'content-type': 'application/octet-stream' }, body: 'A' },
  ]);
  expect(received[1]?.headers.authorization).toBeUndefined();
});

test.each([
  [{ error: { message: 'no' } }, 'no'],
  [{ error: 'never' }, 'never'],
  [{}, '{}'],
])('the answer %j fails with "%s", and is not asked for again', async (envelope, message) => {
  answer = envelope;
  await expect(startSession()).rejects.toThrow(message);
  expect(received).toHaveLength(1);
});

test("a lost transfer is tried four times, but not one of the app's", async () => {
  answer = undefined;
  await expect(startSession()).rejects.toMatchObject({ code: 'ERR_NETWORK' });
  expect(received).toHaveLength(4);
  await expect(axios.post(origin, {})).rejects.toMatchObject({ code: 'ERR_NETWORK' });
  expect(received).toHaveLength(5);
});
