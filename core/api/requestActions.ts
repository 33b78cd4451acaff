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
export type ActionForm<Name extends string = string> =
  | Name
  | Dispatchable
  // biome-ignore lint/suspicious/noExplicitAny: the payload is whatever the platform answers
  | ((payload: any, meta: any) => Dispatchable);

export type ApiCallTypes<Name extends string = string> = {
  start?: ActionForm<Name>;
  success?: ActionForm<Name> | ActionForm<Name>[];
  /** Without it a refusal becomes "API_ERROR", an error of the app as a whole. */
  error?: ActionForm<Name> | ActionForm<Name>[];
  /** Ends what a pull to refresh has begun. With a name, `checkIfRefreshing` knows of it too. */
  refresh?: ActionForm<Name>;
  /** Without it a lost exchange returns the `idle` fields of every table to their initial values. */
  noConnection?: ActionForm<Name> | ActionForm<Name>[];
};

export type ApiCallMeta = {
  /** For a bar that shows several requests at once (`checkIfLoading`). A screen's own load has `load`. */
  loadingAction?: string;
  /** Keeps a refusal's reason until somebody clears it (`getError`). */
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

/**
 * A request whose outcomes go to one table: `Actions` are those that the table knows, so that a
 * misspelt one is no type. For a table that is kept apart, `Meta` is `Apart`.
 */
export type TableRequest<Actions, Meta = object> = Omit<ApiCallAction, 'types' | 'meta'> & {
  types: ApiCallTypes<Extract<keyof Actions, string>>;
  meta: ApiCallMeta & Meta;
};

/** The usual three types of a request. */
export function getDefaultTypes(base: string) {
  return { start: `${base}_START`, success: `${base}_SUCCESS`, error: `${base}_ERROR` };
}

/** Calls a function among a request's outcomes, where the caller gave one. */
export function redirect(handler?: () => void) {
  return handler ? [{ type: 'redirect', payload: handler }] : [];
}
