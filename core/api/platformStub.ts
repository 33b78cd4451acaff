import { createServer, type IncomingHttpHeaders, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { NativeConfig } from '../config/nativeConfig';

export type Received = {
  method: string;
  url: string;
  headers: IncomingHttpHeaders;
  body: string;
};

type Answer = { status?: number; body?: unknown };
type Answering = (request: Received, response: ServerResponse) => Answer | undefined;

/**
 * A platform for the tests of a file: it answers as it is told, and keeps what it receives during a
 * test. No answer: silence.
 */
export function startPlatformStub() {
  const received: Received[] = [];
  const stub = { received, answer: (() => ({ body: { result: null } })) as Answering, address: '' };
  const server = createServer(async (request, response) => {
    const chunks: Buffer[] = [];
    for await (const chunk of request) chunks.push(chunk);
    const { method = '', url = '', headers } = request;
    const known = { method, url, headers, body: Buffer.concat(chunks).toString() };
    received.push(known);
    const answer = stub.answer(known, response);
    if (!answer) return;
    const body = typeof answer.body === 'string' ? answer.body : JSON.stringify(answer.body);
    response.writeHead(answer.status ?? 200, { 'content-type': 'application/json' }).end(body);
  });
  beforeAll(async () => {
    await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
    stub.address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
    NativeConfig.API_BASIC_URL = `${stub.address}/api`;
  });
  beforeEach(() => {
    received.length = 0;
  });
  afterAll(() => {
    server.closeAllConnections();
    server.close();
  });
  return stub;
}
