/*
 * Carries the app's requests to the driver and brings the answers back. A request waits as a
 * promise under its id until `takeAnswer` settles it. For an XMLHttpRequest, `sendQuery` awaits
 * that promise and turns the answer into events in a fixed order: response, data, completion.
 * Sockets have no promise here: their calls go straight to the driver.
 */
import type { FormPart, HttpAnswer, HttpRequest, NativeOrders } from '../protocol.ts';
import { toBase64 } from './bytes.ts';
import { emit } from './deviceEvents.ts';
import { readFile } from './disk.ts';
import { isIos, tellDriver } from './driver.ts';
import { withConstants } from './standIn.ts';
import { startTimer } from './timers.ts';

const waiting = new Map<number, PromiseWithResolvers<HttpAnswer>>();
/**
 * An abort only silences a query: the request still runs to its end, but `tell` emits nothing more
 * for its id.
 */
const aborted = new Set<number>();
/**
 * Shared by `send` and `sendOnIos`, so a first query on iOS has id 1 for the app and 2 for the
 * driver. On Android the app brings its own id.
 */
let lastId = 0;

export function send(request: HttpRequest): Promise<HttpAnswer> {
  const id = ++lastId;
  const answer = Promise.withResolvers<HttpAnswer>();
  waiting.set(id, answer);
  tellDriver('http', id, request);
  return answer.promise;
}

export const takeAnswer: NativeOrders['http'] = (id, answer) => {
  if ('failure' in answer) waiting.get(id)?.reject(new Error(answer.failure));
  else waiting.get(id)?.resolve(answer);
  waiting.delete(id);
};

type Query = Pick<HttpRequest, 'method' | 'url' | 'headers'> & {
  data?: Pick<HttpRequest, 'string' | 'base64' | 'formData'>;
  responseType: string;
  incrementalUpdates: boolean;
};

const withContent = (part: FormPart) =>
  part.uri ? { ...part, base64: toBase64(readFile(part.uri)) } : part;

/** What stands behind an XMLHttpRequest. */
async function sendQuery(id: number, { method, url, headers, data, ...wanted }: Query) {
  const tell = (name: string, ...values: unknown[]) => {
    if (!aborted.has(id)) emit(name, [id, ...values]);
  };
  let answer: HttpAnswer;
  try {
    // Files are read inside the `try`, so a failure to read one completes the query with an error,
    // as a failed request does.
    const formData = data?.formData?.map(withContent);
    answer = await send({ method, url, headers, ...data, formData });
  } catch (failure) {
    return tell('didCompleteNetworkResponse', (failure as Error).message, false);
  }
  tell('didReceiveNetworkResponse', answer.status, Object.fromEntries(answer.headers), url);
  // Whatever isn't text goes to the app as base64. Text comes whole even when increments are
  // wanted: one piece, with progress 1 of 1.
  if (wanted.responseType !== 'text') tell('didReceiveNetworkData', answer.base64);
  else if (wanted.incrementalUpdates) tell('didReceiveNetworkIncrementalData', answer.text, 1, 1);
  else tell('didReceiveNetworkData', answer.text);
  tell('didCompleteNetworkResponse', null);
}

function sendOnIos(query: Query, begun: (id: number) => void) {
  const id = ++lastId;
  // The timer lets the call return first. `begun` then runs before the query, so the app knows the
  // id before an event can carry it.
  startTimer(() => {
    begun(id);
    sendQuery(id, query);
  });
}

function sendOnAndroid(
  method: string,
  url: string,
  id: number,
  headers: Query['headers'],
  data: Query['data'],
  responseType: string,
  incrementalUpdates: boolean,
) {
  sendQuery(id, { method, url, headers, data, responseType, incrementalUpdates });
}

export const networkModules = {
  Networking: {
    sendRequest: isIos ? sendOnIos : sendOnAndroid,
    abortRequest: (id: number) => aborted.add(id),
  },
  WebSocketModule: {
    connect: (url: string, protocols: string[] | null, _options: object, id: number) =>
      tellDriver('openSocket', id, url, protocols),
    sendBinary: (base64: string, id: number) => tellDriver('writeSocket', id, base64),
    close: (_code: number, _reason: string, id: number) => tellDriver('closeSocket', id),
  },
  BlobModule: withConstants({ BLOB_URI_SCHEME: 'blob', BLOB_URI_HOST: null }),
  FileReaderModule: {},
  RNCNetInfo: {
    getCurrentState: async () => ({
      type: 'wifi',
      isConnected: true,
      isInternetReachable: true,
      details: {},
    }),
  },
};
