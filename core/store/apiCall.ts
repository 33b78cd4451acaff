import { bearer } from '../api/appRequestHeaders';
import { callApi } from '../api/callApi';
import {
  type ApiEnvelope,
  type ApiErrorBody,
  NetworkError,
  type StoredError,
  toStoredError,
} from '../api/errors';
import { latestAnswer, pressAnswer } from '../api/latestAnswer';
import type {
  ActionForm,
  ApiCallAction,
  ApiCallMeta,
  Dispatchable,
  StoreTools,
} from '../api/requestActions';
import { recordError } from '../device/crashReports';
import type { AuthState } from '../session/auth';
import { sendWithToken } from '../session/sendWithToken';
import { currentEpoch } from '../session/sessionEpoch';
import {
  refreshActionStart,
  refreshActionStop,
  setErrorAction,
  startAction,
  stopAction,
} from '../tables/ui';
import { type Asked, ask } from './asked';
import type { RootState } from './rootReducer';

type Dispatch = StoreTools['dispatch'];

export const isText = (value: unknown): value is string => typeof value === 'string';

const newest = new Map<string, ApiCallAction>();

/** A screen's load takes the place of an earlier one of its name, whose answer then comes too late. */
export function takePlace(action: ApiCallAction) {
  if (action.meta?.load) newest.set(action.meta.load, action);
}

export function isNewest(action: ApiCallAction) {
  return !action.meta?.load || newest.get(action.meta.load) === action;
}

/** Sends one request action; its outcome comes back as the actions it names. */
export async function apiCall({
  action,
  dispatch,
  getState,
}: StoreTools<{ auth: AuthState }> & { action: ApiCallAction }): Promise<StoredError | undefined> {
  const { url, params, method } = action;
  const epoch = currentEpoch();
  const isOver = () => epoch !== currentEpoch() || !isNewest(action);
  const endQuietly = () => (epoch === currentEpoch() ? giveWay : endNames)(action, dispatch);
  begin(action, dispatch);
  let asked: Asked | undefined;
  const send = (accessToken: string | null) => () => {
    if (isOver()) throw new Error('Nobody waits for this answer any more');
    asked = ask(getState() as RootState);
    return callApi(url, params, { ...action.headers, ...bearer(accessToken) }, method);
  };
  try {
    const answer = await sendWithToken({ dispatch, getState }, url, (accessToken) => {
      if (method === 'GET') return latestAnswer(send(accessToken));
      return action.meta?.press ? pressAnswer(send(accessToken)) : send(accessToken)();
    });
    if (isOver()) endQuietly();
    else if (answer?.error) {
      handleRefusal(answer.error, action, dispatch);
      return toStoredError(answer.error);
    } else handleResult(answer, action, dispatch, asked);
  } catch (failure) {
    if (isOver()) endQuietly();
    else if (failure instanceof NetworkError) endWithoutConnection(action, dispatch);
    else handleException(failure, action, dispatch);
    return toStoredError(failure);
  }
}

function begin({ types = {}, meta = {} }: ApiCallAction, dispatch: Dispatch) {
  if (meta.loadingAction) dispatch(startAction(meta.loadingAction));
  if (meta.refresh && isText(types.refresh)) dispatch(refreshActionStart(types.refresh));
  if (types.start) dispatch(isText(types.start) ? { type: types.start, meta } : types.start);
}

function handleResult(
  answer: ApiEnvelope,
  action: ApiCallAction,
  dispatch: Dispatch,
  asked: Asked | undefined,
) {
  const { types = {}, meta = {} } = action;
  const result = answer?.result;
  dispatchForms(types.success, result, action, dispatch);
  if (meta.normalize) dispatch(meta.normalize(result, { ...meta, asked }));
  followUp(result, action, dispatch);
  endLoading(action, dispatch);
  endRefresh(action, dispatch);
}

function handleRefusal(refusal: ApiErrorBody, action: ApiCallAction, dispatch: Dispatch) {
  const { types = {}, meta = {} } = action;
  const error = toStoredError(refusal);
  endLoading(action, dispatch);
  if (types.error) dispatchErrors(error, action, dispatch);
  else dispatch({ type: 'API_ERROR', payload: error, meta });
  followUp(error, action, dispatch);
  endRefresh(action, dispatch);
}

function handleException(failure: unknown, action: ApiCallAction, dispatch: Dispatch) {
  recordError('request', failure);
  endRefresh(action, dispatch);
  endLoading(action, dispatch);
  dispatchErrors(toStoredError(failure), action, dispatch);
}

export function endWithoutConnection(action: ApiCallAction, dispatch: Dispatch) {
  const { params, types = {} } = action;
  endRefresh(action, dispatch);
  endLoading(action, dispatch);
  const forms = types.noConnection ?? { type: 'API_NO_CONNECTION' };
  dispatchForms(forms, params, action, dispatch);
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

/** What a newer load has taken over ends with that one. */
function giveWay(action: ApiCallAction, dispatch: Dispatch) {
  const { load = '', loadingAction } = action.meta ?? {};
  const successor = newest.get(load)?.meta;
  if (successor?.loadingAction !== loadingAction) endLoading(action, dispatch);
  if (!successor?.refresh) endRefresh(action, dispatch);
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
