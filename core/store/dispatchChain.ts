import type { Middleware, Dispatch as PlainDispatch } from '@reduxjs/toolkit';
import { recordError } from '../device/crashReports';
import { middlewareLogInfo } from '../device/logging';
import {
  type AuthState,
  connectionCheckedAsync,
  hasValidConnectionInfos,
  loggedOutAsync,
} from '../session/auth';
import { willExpireOrIsExpired } from '../session/connectionCheck';
import { bearer } from './appRequestHeaders';
import { callApi } from './callApi';
import { type ApiEnvelope, type ApiErrorBody, NetworkError, toStoredError } from './errors';
import type { ActionForm, ApiCallAction, ApiCallMeta, Dispatchable } from './requestActions';
import { currentEpoch } from './sessionEpoch';
import {
  refreshActionStart,
  refreshActionStop,
  setErrorAction,
  startAction,
  stopAction,
} from './ui';

type State = { auth: AuthState; offline?: { online: boolean } };
type Dispatch = PlainDispatch & ((action: Dispatchable) => unknown);
type Tools = { dispatch: Dispatch; getState: () => State };
type Step = Middleware<object, State>;

/** The platform's code for "this session is over". */
export const SESSION_OVER = -33000;

type Loose = {
  type?: unknown;
  url?: unknown;
  doNotCheck?: boolean;
  payload?: unknown;
  meta?: { offline?: { effect?: { url?: unknown } } };
};

const isText = (value: unknown): value is string => typeof value === 'string';

export function isApiAction(action: unknown): action is ApiCallAction {
  return isText((action as Loose).url);
}

export function isApiActionToCheck(action: unknown): action is ApiCallAction {
  return isApiAction(action) && !action.doNotCheck;
}

export function isOfflineAction(action: unknown): boolean {
  return Boolean((action as Loose).meta?.offline);
}

type OfflineRequest = { meta: { offline: { effect: { url: string } } } };

export function isOfflineApiAction(action: unknown): action is OfflineRequest {
  return isText((action as Loose).meta?.offline?.effect?.url);
}

/** Lets a function travel through a list of actions: it is called, and no reducer sees it. */
export const redirectMiddleware: Step = () => (next) => (action) => {
  const { type, payload } = action as Loose;
  const isRedirect = isText(type) && type.toLowerCase().startsWith('redirect');
  if (!isRedirect || typeof payload !== 'function') return next(action);
  middlewareLogInfo('REDIRECT', type);
  payload();
};

/** Nothing goes to the platform without a session, nor with a token that is about to expire. */
export const checkConnectionMiddleware: Step = (tools) => (next) => (action) => {
  const isWrite = isOfflineApiAction(action);
  if (!isWrite && !isApiActionToCheck(action)) return next(action);

  const path = isWrite ? action.meta.offline.effect.url : action.url;
  const { auth, offline } = tools.getState();
  if (!hasValidConnectionInfos({ auth })) return refuseSignedOut(tools as Tools, next);
  const isExpiring = willExpireOrIsExpired(auth.expirationTimestamp);
  // Without network a write shows at once: the outbox checks the session again before it sends.
  if (!isExpiring || (isWrite && offline?.online === false)) return next(action);
  middlewareLogInfo('CHECK_CONNECTION', path, 'connection check requested');
  return passRenewed(tools as Tools, next, action, path);
};

type Next = Parameters<ReturnType<Step>>[0];

const NOT_CONNECTED = { type: 'API_ERROR', payload: { error: 'User is not connected' } };

async function refuseSignedOut({ dispatch }: Tools, next: Next) {
  await dispatch(loggedOutAsync());
  next(NOT_CONNECTED);
}

async function passRenewed(
  { dispatch, getState }: Tools,
  next: Next,
  action: ApiCallAction | OfflineRequest,
  path: string,
) {
  const epoch = currentEpoch();
  const { accessToken } = getState().auth;
  await dispatch(connectionCheckedAsync({ beforeThunk: path }));
  if (epoch !== currentEpoch()) {
    next(NOT_CONNECTED);
    return;
  }
  const { auth } = getState();
  const isStillExpired =
    auth.accessToken === accessToken && willExpireOrIsExpired(auth.expirationTimestamp, 0);
  // The platform would take an expired token for the end of the session.
  if (isStillExpired && isApiAction(action)) endWithoutConnection(action, dispatch);
  else next(action);
}

/** Sends every request action; its outcome comes back as the actions it names. */
export const apiCallMiddleware: Step = (tools) => (next) => (action) => {
  if (!isApiAction(action)) return next(action);
  apiCall({ action, ...(tools as Tools) });
};

export async function apiCall({ action, dispatch, getState }: Tools & { action: ApiCallAction }) {
  const { url, params, method } = action;
  const epoch = currentEpoch();
  const isOver = () => epoch !== currentEpoch();
  begin(action, dispatch);
  try {
    const headers = { ...action.headers, ...bearer(getState().auth.accessToken) };
    const answer = await callApi(url, params, headers, method);
    if (isOver()) endNames(action, dispatch);
    else if (answer?.error) await handleRefusal(answer.error, action, dispatch);
    else handleResult(answer, action, dispatch);
  } catch (failure) {
    if (isOver()) endNames(action, dispatch);
    else if (failure instanceof NetworkError) endWithoutConnection(action, dispatch);
    else handleException(failure, action, dispatch);
  }
}

function begin({ types = {}, meta = {} }: ApiCallAction, dispatch: Dispatch) {
  if (meta.loadingAction) dispatch(startAction(meta.loadingAction));
  if (meta.refresh && isText(types.refresh)) dispatch(refreshActionStart(types.refresh));
  if (types.start) dispatch(isText(types.start) ? { type: types.start, meta } : types.start);
}

function handleResult(answer: ApiEnvelope, action: ApiCallAction, dispatch: Dispatch) {
  const { types = {}, meta = {} } = action;
  const result = answer?.result;
  dispatchForms(types.success, result, action, dispatch);
  if (meta.normalize) dispatch(meta.normalize(result, meta));
  followUp(result, action, dispatch);
  endLoading(action, dispatch);
  endRefresh(action, dispatch);
}

async function handleRefusal(refusal: ApiErrorBody, action: ApiCallAction, dispatch: Dispatch) {
  const { types = {}, meta = {} } = action;
  const error = toStoredError(refusal);
  endLoading(action, dispatch);
  if (types.error) {
    dispatchErrors(error, action, dispatch);
  } else {
    const isSessionOver = error.code === SESSION_OVER;
    if (isSessionOver) await dispatch(loggedOutAsync());
    dispatch({ type: 'API_ERROR', payload: error, meta });
    if (isSessionOver) return;
  }
  followUp(error, action, dispatch);
  endRefresh(action, dispatch);
}

function handleException(failure: unknown, action: ApiCallAction, dispatch: Dispatch) {
  recordError('request', failure);
  endRefresh(action, dispatch);
  endLoading(action, dispatch);
  dispatchErrors(toStoredError(failure), action, dispatch);
}

function endWithoutConnection(action: ApiCallAction, dispatch: Dispatch) {
  const { params, types = {}, meta = {} } = action;
  endRefresh(action, dispatch);
  endLoading(action, dispatch);
  dispatch(
    types.noConnection
      ? { type: types.noConnection, payload: params, meta }
      : { type: 'API_NO_CONNECTION' },
  );
}

function dispatchErrors(
  error: ReturnType<typeof toStoredError>,
  action: ApiCallAction,
  dispatch: Dispatch,
) {
  const { types = {}, meta = {} } = action;
  dispatchForms(types.error, error, action, dispatch);
  if (isText(types.error) && meta.errorAction) {
    dispatch(setErrorAction(meta.errorAction, error.message));
  }
}

function dispatchForms(
  forms: ActionForm | ActionForm[] = [],
  payload: unknown,
  { meta = {} }: ApiCallAction,
  dispatch: Dispatch,
) {
  for (const form of Array.isArray(forms) ? forms : [forms]) {
    dispatch(isText(form) ? { type: form, payload, meta } : toAction(form, payload, meta));
  }
}

type Maker = (payload: unknown, meta: ApiCallMeta) => Dispatchable;

function toAction(form: Dispatchable, payload: unknown, meta: ApiCallMeta): Dispatchable {
  return typeof form === 'function' ? (form as Maker)(payload, meta) : form;
}

function followUp(outcome: unknown, { meta = {} }: ApiCallAction, dispatch: Dispatch) {
  const { callback } = meta;
  if (!callback || isText(callback)) return;
  dispatch(toAction(callback, outcome, meta));
}

/** All that is left of a request whose session is over. */
function endNames(action: ApiCallAction, dispatch: Dispatch) {
  const { types = {}, meta = {} } = action;
  endLoading(action, dispatch);
  if (meta.refresh && isText(types.refresh)) dispatch(refreshActionStop(types.refresh));
}

function endLoading({ meta }: ApiCallAction, dispatch: Dispatch) {
  if (meta?.loadingAction) dispatch(stopAction(meta.loadingAction));
}

function endRefresh({ types = {}, meta = {} }: ApiCallAction, dispatch: Dispatch) {
  if (!meta.refresh) return;
  const { refresh = 'REFRESH_STOP' } = types;
  if (!isText(refresh)) dispatch(refresh);
  else if (!types.refresh) dispatch({ type: refresh });
  else {
    dispatch({ type: refresh, payload: meta });
    dispatch(refreshActionStop(refresh));
  }
}
