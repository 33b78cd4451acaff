/*
 * Turns a path and parameters into one exchange with the platform and returns the body it answers.
 * Parameters travel in the query for GET and DELETE and in the body for other methods. The address
 * is checked and completed by apiAddress, and the caller's headers are laid over the application's
 * own. Failures of the exchange are not caught here and reach the caller.
 */
import { apiLog, LogVariant } from '../device/logging';
import { apiAddress, encodeComponent } from './apiPath';
import { appRequestHeaders } from './appRequestHeaders';
import type { ApiEnvelope } from './errors';
import { exchange } from './exchange';
import { RequestMethod, type RequestParams } from './requestActions';

/** One request to the platform. It resolves with the answer's body, a refusal included. */
export async function callApi<Result = unknown>(
  path: string,
  params: RequestParams = {},
  headers: Record<string, string> = {},
  method: string = RequestMethod.POST,
  signal?: AbortSignal,
): Promise<ApiEnvelope<Result>> {
  // Without parameters neither a query nor a body is sent.
  const hasParams = Object.keys(params).length > 0;
  const goesInQuery = ['GET', 'DELETE'].includes(method.toUpperCase());
  // Null means that no query is to be added. An empty string is different: it comes from
  // parameters that were all empty, and still adds the question mark.
  const query = hasParams && goesInQuery ? buildQueryString(params) : null;
  const { data } = await exchange<ApiEnvelope<Result>>(
    {
      url: apiAddress(query === null ? path : withQuery(path, query)),
      method,
      headers: { ...appRequestHeaders(), ...headers },
      data: hasParams && !goesInQuery ? params : undefined,
      signal,
    },
    path,
  );
  // A refusal resolves like a success, so only the log tells them apart here. The body itself may
  // be missing.
  apiLog(`${method} ${path}`, data?.error ? LogVariant.ERROR : LogVariant.SUCCESS);
  return data;
}

/**
 * With "/a?page=1" and "id=7" this gives "/a?page=1&id=7".
 */
function withQuery(path: string, query: string): string {
  return `${path}${path.includes('?') ? '&' : '?'}${query}`;
}

/** `key=value`, `key[]=element`, `key[member]=value`, `key[member][]=element`; empty values are left out. */
export function buildQueryString(params: RequestParams): string {
  return Object.entries(params)
    .flatMap(([name, value]) => {
      const key = encodeComponent(name);
      // Zero and false are values and stay in the query; an empty list also disappears, as it
      // yields no pairs.
      if (value === undefined || value === null || value === '') return [];
      if (Array.isArray(value)) return listPairs(key, value);
      if (typeof value === 'object') return memberPairs(key, value);
      return [pair(key, value)];
    })
    .join('&');
}

/**
 * Unlike at the top level, only undefined is left out: { f: { text: '', none: null } } becomes
 * f[text]=&f[none]=null. The brackets stay unencoded, the names between them do not.
 */
function memberPairs(key: string, record: object): string[] {
  return Object.entries(record).flatMap(([name, value]) => {
    const member = `${key}[${encodeComponent(name)}]`;
    if (value === undefined) return [];
    return Array.isArray(value) ? listPairs(member, value) : [pair(member, value)];
  });
}

const listPairs = (key: string, list: unknown[]) => list.map((item) => pair(`${key}[]`, item));
const pair = (key: string, value: unknown) => `${key}=${encodeComponent(String(value))}`;
