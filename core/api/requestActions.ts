import type { UnknownAction } from '@reduxjs/toolkit';

export const RequestMethod = { GET: 'GET', POST: 'POST', PUT: 'PUT', DELETE: 'DELETE' } as const;
export type RequestMethod = (typeof RequestMethod)[keyof typeof RequestMethod];

export type RequestParams = Record<string, unknown>;

/** Anything the store's dispatch takes: an action record, or a function run with the store's tools. */
// biome-ignore lint/suspicious/noExplicitAny: each thunk names its own store tools
export type Dispatchable = UnknownAction | ApiCallAction | ((...tools: any[]) => unknown);

/** What work is handed of the store. */
export type StoreTools<State = unknown> = {
  dispatch(action: Dispatchable): unknown;
  getState: () => State;
};

/** What to dispatch at one moment of a request: a name, an action, or a function that makes one. */
export type ActionForm =
  | string
  | Dispatchable
  // biome-ignore lint/suspicious/noExplicitAny: the payload is whatever the platform answers
  | ((payload: any, meta: any) => Dispatchable);

export type ApiCallTypes = {
  start?: ActionForm;
  success?: ActionForm | ActionForm[];
  error?: ActionForm | ActionForm[];
  refresh?: ActionForm;
  noConnection?: ActionForm | ActionForm[];
};

export type ApiCallMeta = {
  loadingAction?: string;
  errorAction?: string;
  /** What a press acts on: nothing else of this name starts before it has ended. */
  press?: string;
  /** The screen has a place of its own for this press's failure, or for a refusal only: no banner. */
  showsOwnFailure?: boolean | 'refusal';
  /** What a screen loads. Of several requests of this name only the newest one's answer counts. */
  load?: string;
  /** The thing whose state this is, for the tables that are kept apart. */
  of?: string | number;
  refresh?: boolean;
  // biome-ignore lint/suspicious/noExplicitAny: the result is whatever the platform answers
  normalize?: (result: any, meta: any) => Dispatchable;
  // biome-ignore lint/suspicious/noExplicitAny: the result is whatever the platform answers
  callback?: Dispatchable | ((resultOrError: any, meta: any) => Dispatchable);
  [callersOwn: string]: unknown;
};

/** A request as a plain record: dispatched, it is sent, and its outcome comes back as actions. */
export type ApiCallAction = {
  type?: string;
  url: string;
  method?: RequestMethod;
  params?: RequestParams;
  headers?: Record<string, string>;
  types?: ApiCallTypes;
  meta?: ApiCallMeta;
  doNotCheck?: boolean;
};

/** The usual three types of a request. */
export function getDefaultTypes(base: string) {
  return { start: `${base}_START`, success: `${base}_SUCCESS`, error: `${base}_ERROR` };
}

/** Calls a function among a request's outcomes, where the caller gave one. */
export function redirect(handler?: () => void) {
  return handler ? [{ type: 'redirect', payload: handler }] : [];
}
