import type { Middleware } from '@reduxjs/toolkit';
import { NetworkError, type StoredError, toStoredError } from '../api/errors';
import type { ApiCallAction, StoreTools } from '../api/requestActions';
import { middlewareLogInfo } from '../device/logging';
import type { AuthState } from '../session/auth';
import { willExpireOrIsExpired } from '../session/connectionCheck';
import { hasUsableToken } from '../session/hasUsableToken';
import { currentEpoch } from '../session/sessionEpoch';
import { hasValidConnectionInfos } from '../session/sessionRecord';
import { loggedOutAsync } from '../session/signOut';
import { loadChanged } from '../tables/loads';
import { apiCall, endWithoutConnection, isNewest, isText, takePlace } from './apiCall';
import { press } from './press';

type State = { auth: AuthState };
type Step = Middleware<object, State>;

type Loose = {
  type?: unknown;
  url?: unknown;
  doNotCheck?: boolean;
  payload?: unknown;
  meta?: { offline?: { effect?: { url?: unknown } } };
};

export function isApiAction(action: unknown): action is ApiCallAction {
  return isText((action as Loose).url);
}

export function isApiActionToCheck(action: unknown): action is ApiCallAction {
  return isApiAction(action) && !action.doNotCheck;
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

  const { auth } = tools.getState();
  if (!hasValidConnectionInfos({ auth })) return refuseSignedOut(tools, next);
  // A write is kept at once: the outbox checks the session again before it sends.
  if (isWrite || !willExpireOrIsExpired(auth.expirationTimestamp)) return next(action);
  middlewareLogInfo('CHECK_CONNECTION', action.url, 'connection check requested');
  return passAfterRenewal(tools, next, action);
};

type Next = Parameters<ReturnType<Step>>[0];

const NOT_CONNECTED = { type: 'API_ERROR', payload: { error: 'User is not connected' } };

async function refuseSignedOut({ dispatch }: StoreTools<State>, next: Next) {
  await dispatch(loggedOutAsync({ byPlatform: true }));
  next(NOT_CONNECTED);
}

async function passAfterRenewal(tools: StoreTools<State>, next: Next, action: ApiCallAction) {
  const epoch = currentEpoch();
  const canSend = await hasUsableToken(tools, action.url);
  if (epoch !== currentEpoch()) next(NOT_CONNECTED);
  else if (!canSend) {
    endWithoutConnection(action, tools.dispatch);
    return toStoredError(new NetworkError(new Error('no-connexion'), action.url));
  } else return next(action);
}

/** Follows what a press or a screen has named, from its dispatch to its end. */
export const namedMiddleware: Step = (tools) => (next) => (action) => {
  if (!isApiAction(action)) return next(action);
  const { press: pressed, load, showsOwnFailure } = action.meta ?? {};
  const epoch = currentEpoch();
  const follow = async () => {
    if (load) tools.dispatch(loadChanged(load, 'running'));
    takePlace(action);
    const failure = (await next(action)) as StoredError | undefined;
    if (epoch !== currentEpoch()) return;
    if (load && isNewest(action)) tools.dispatch(loadChanged(load, failure ?? 'done'));
    if (!pressed) return isNewest(action) ? failure : undefined;
    if (!failure || showsOwnFailure === true) return;
    if (!showsOwnFailure || failure.name !== 'DomainError') throw failure;
  };
  return pressed ? press(pressed, follow) : follow();
};

/** Sends every request action; its outcome comes back as the actions it names. */
export const apiCallMiddleware: Step = (tools) => (next) => (action) => {
  if (!isApiAction(action)) return next(action);
  return apiCall({ action, ...tools });
};
