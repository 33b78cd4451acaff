import { lookup } from 'node:dns';
import { type ClientRequest, request } from 'node:http';

const OPENED = 1;
const DONE = 4;

const running = new Set<PhoneRequest>();

/** What a test does to the network. */
export const network = {
  /** Which addresses can't be reached. */
  isDown: (_url: string) => false,

  /** Breaks the running requests too, after the server has seen them. */
  cut(isDown: (url: string) => boolean) {
    network.isDown = isDown;
    for (const each of running) if (isDown(each.url)) each.break();
  },

  mend: () => network.cut(() => false),
  isQuiet: () => running.size === 0,
};

/** `XMLHttpRequest` on Node.js, as poor as a phone's: no `responseXML`, and no sending once aborted. */
class PhoneRequest {
  url = '';
  readyState = 0;
  status = 0;
  responseText = '';
  onreadystatechange?: () => void;
  onerror?: () => void;
  private method = '';
  private headers: Record<string, string> = {};
  private sent?: ClientRequest;

  open(method: string, url: string) {
    Object.assign(this, { method, url, readyState: OPENED });
  }

  setRequestHeader(name: string, value: string) {
    this.headers[name] = value;
  }

  getAllResponseHeaders() {
    return '';
  }

  send(body: string | ArrayBuffer | null) {
    if (this.readyState !== OPENED) throw new Error('Request has not been opened');
    running.add(this);
    if (network.isDown(this.url)) return void setTimeout(() => this.finish(0, ''));
    const { method, headers } = this;
    this.sent = request(this.url, {
      method,
      headers,
      agent: false,
      // A browser finds "upload.localhost" by itself, Node.js doesn't.
      lookup: (_name, options, found) => lookup('localhost', options, found),
    });
    this.sent.on('error', () => this.finish(0, ''));
    this.sent.on('response', async (response) => {
      const chunks = await response.toArray().catch(() => undefined);
      this.finish(chunks ? (response.statusCode ?? 0) : 0, String(Buffer.concat(chunks ?? [])));
    });
    this.sent.end(typeof body === 'string' ? body : body && Buffer.from(body));
  }

  abort() {
    running.delete(this);
    this.readyState = 0;
    this.break();
  }

  break() {
    this.sent?.destroy();
  }

  private finish(status: number, responseText: string) {
    if (!running.delete(this)) return;
    Object.assign(this, { status, responseText, readyState: DONE });
    this.onreadystatechange?.();
    if (status === 0) this.onerror?.();
  }
}

Object.assign(globalThis, { XMLHttpRequest: PhoneRequest });

/** The status and text at an address that Node.js's own `fetch` can't find. */
export function download(url: string) {
  const fetching = new PhoneRequest();
  fetching.open('GET', url);
  fetching.send(null);
  return new Promise((resolve) => {
    fetching.onreadystatechange = () => resolve([fetching.status, fetching.responseText]);
  });
}
