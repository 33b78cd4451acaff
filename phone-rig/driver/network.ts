/*
 * Stands between the app's network calls and the platform. The bundle knows fixed addresses, so
 * `route` swaps them for the platform's real ones on the way out, and `carry` swaps the host back
 * in the text of an answer. Results reach the engine through `tell`: one `http` message for a
 * request, `emit` events for sockets. Requests are also recorded, and those still unanswered
 * decide whether the network is quiet.
 */
import type { Platform } from '../../local-platform/startPlatform.ts';
import { BUNDLED_ORIGIN, BUNDLED_PUSH_PORT } from '../bundles.ts';
import type { DriverOrders, HttpRequest } from '../protocol.ts';
import type { EngineProcess } from './engineProcess.ts';

const BUNDLED_HOST = new URL(BUNDLED_ORIGIN).host;

const bytesOf = (base64: string) => Buffer.from(base64, 'base64');

/**
 * A form wins over a string, and a string over bytes. Within a form, a part without `base64` goes
 * in as a plain field, the others as files with name and type.
 */
function bodyOf({ string, base64, formData }: HttpRequest) {
  if (!formData) return string ?? (base64 ? bytesOf(base64) : undefined);
  const form = new FormData();
  for (const { fieldName, name, type, ...part } of formData) {
    if (part.base64 === undefined) form.append(fieldName, part.string ?? '');
    else form.append(fieldName, new Blob([bytesOf(part.base64)], { type }), name);
  }
  return form;
}

/** Carries the phone's requests and sockets to the platform, on whichever ports that one listens. */
export function createNetwork(platform: Platform, { tell }: EngineProcess) {
  const { host } = new URL(platform.origin);
  const requests: HttpRequest[] = [];
  const unanswered = new Set<HttpRequest>();
  const sockets = new Map<number, WebSocket>();
  let rewrite = (text: string) => text;

  function route(address: string) {
    const url = new URL(address);
    // Only host and port change; scheme, path and query stay. The push port is tested first, as
    // its host doesn't end in the bundled one. Since the end is compared, a subdomain such as
    // `a.localhost:4010` also leads to the platform, but loses its `a`.
    if (url.port === BUNDLED_PUSH_PORT) url.port = String(platform.env.PUSH_PORT);
    else if (url.host.endsWith(BUNDLED_HOST)) url.host = host;
    else throw new Error(`Unable to resolve host ${url.host}`);
    return url;
  }

  async function carry(request: HttpRequest) {
    const headers = new Headers(request.headers);
    // `fetch` has to write this header itself, with the boundary that it chose for the form.
    if (request.formData) headers.delete('content-type');
    const { method, url } = request;
    const answer = await fetch(route(url), { method, headers, body: bodyOf(request) });
    // The answer travels twice: as text, with the host swapped and `rewrite` applied, and as
    // base64 of the untouched bytes.
    const bytes = Buffer.from(await answer.arrayBuffer());
    return {
      status: answer.status,
      headers: [...answer.headers],
      text: rewrite(bytes.toString().replaceAll(host, BUNDLED_HOST)),
      base64: bytes.toString('base64'),
    };
  }

  const orders: Pick<DriverOrders, 'http' | 'openSocket' | 'writeSocket' | 'closeSocket'> = {
    async http(id, request) {
      requests.push(request);
      // The chat's server holds one request open until it has something to say.
      if (!request.url.endsWith('/bosh')) unanswered.add(request);
      // A failure becomes a message too, so the request is still struck off below and the phone
      // can come to rest.
      tell('http', id, await carry(request).catch(({ message }) => ({ failure: message })));
      unanswered.delete(request);
    },
    openSocket(id, url, protocols) {
      const socket = new WebSocket(route(url), protocols ?? []);
      sockets.set(id, socket);
      socket.binaryType = 'arraybuffer';
      socket.onopen = () => tell('emit', 'websocketOpen', { id, protocol: socket.protocol });
      // Text and binary messages alike go on as base64 of their bytes. `Buffer.from` can read the
      // binary ones because they arrive as ArrayBuffers, not Blobs.
      socket.onmessage = (message) => {
        const data = Buffer.from(message.data).toString('base64');
        tell('emit', 'websocketMessage', { id, type: 'binary', data });
      };
      socket.onclose = ({ code }) => tell('emit', 'websocketClosed', { id, code });
    },
    writeSocket: (id, base64) => sockets.get(id)?.send(bytesOf(base64)),
    closeSocket: (id) => sockets.get(id)?.close(),
  };

  return {
    orders,
    requests,
    isQuiet: () => unanswered.size === 0,
    /** Changes the text of the answers from now on. */
    rewriteAnswers(change: typeof rewrite) {
      rewrite = change;
    },
    close() {
      for (const socket of sockets.values()) socket.close();
    },
  };
}
