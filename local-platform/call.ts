import type { Person } from './world.ts';

/** A value of a query: `key=a`, `key[]=a`, `key[member]=a` or `key[member][]=a`. */
export type QueryValue = string | string[] | { [member: string]: string | string[] };

/** One request, as the routes see it. */
export type Call = {
  /** Who asks. Only the routes for signed-in people may read it. */
  me: Person;
  /** The bearer token, empty without one. */
  token: string;
  /** What stands in the path in place of `:name`. */
  params: Record<string, string>;
  query: Record<string, QueryValue>;
  body: unknown;
  headers: Record<string, string | string[] | undefined>;
};

/** "METHOD /path/:name" to what answers it. What it returns becomes the answer's `result`. */
export type Routes = Record<string, (call: Call) => unknown>;

/** Returned by a route whose answer isn't JSON, or has a status of its own. */
export class Page {
  status: number;
  headers: Record<string, string>;
  body: string | Buffer;

  constructor(body: string | Buffer, headers: Record<string, string> = {}, status = 200) {
    this.body = body;
    this.headers = headers;
    this.status = status;
  }
}

/** A page that is made while it is sent. Its headers name its length. */
export class Flow extends Page {
  pieces: AsyncIterable<Buffer>;

  constructor(pieces: AsyncIterable<Buffer>, headers: Record<string, string>, status: number) {
    super('', headers, status);
    this.pieces = pieces;
  }
}

export class Refusal extends Error {
  code: number;
  data: unknown;

  constructor(word: string, data?: unknown, code = 1) {
    super(word);
    this.data = data;
    this.code = code;
  }
}

/** Ends a route with an `error`, named by the word that the app translates. */
export function refuse(word: string, data?: unknown, code?: number): never {
  throw new Refusal(word, data, code);
}

export function findRoute(routes: Routes, method: string, path: string) {
  const parts = path.split('/');
  for (const [pattern, answer] of Object.entries(routes)) {
    const [itsMethod, itsPath = ''] = pattern.split(' ');
    const names = itsPath.split('/');
    if (itsMethod !== method || names.length !== parts.length) continue;
    if (!names.every((name, i) => name.startsWith(':') || name === parts[i])) continue;
    const values = names.flatMap((name, i) =>
      name.startsWith(':') ? [[name.slice(1), decodeURIComponent(parts[i] ?? '')]] : [],
    );
    return { answer, params: Object.fromEntries(values) as Record<string, string> };
  }
}

export function parseQuery(search: URLSearchParams): Call['query'] {
  const query: Call['query'] = {};
  for (const [key, value] of search) {
    const [name = '', member, list] = key.split('[').map((part) => part.replace(']', ''));
    if (member === undefined) query[name] = value;
    else if (member === '') query[name] = [...((query[name] as string[]) ?? []), value];
    else {
      const record = (query[name] ?? {}) as Record<string, string | string[]>;
      record[member] = list === '' ? [...((record[member] as string[]) ?? []), value] : value;
      query[name] = record;
    }
  }
  return query;
}
