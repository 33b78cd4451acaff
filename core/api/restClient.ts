import type { AxiosResponse } from 'axios';
import { baseAddress, NativeConfig } from '../config/nativeConfig';
import { apiLog, LogVariant } from '../device/logging';
import { apiAddress } from './apiPath';
import { appRequestHeaders } from './appRequestHeaders';
import { type ApiEnvelope, type ApiErrorBody, DomainError, NetworkError } from './errors';
import { exchange } from './exchange';
import { latestAnswer } from './latestAnswer';

type Settings = { params?: Record<string, unknown> };
type Answer<Result> = AxiosResponse<Result>;

type Options = {
  accessToken?: string | null;
  /** A refusal would put the user out: a platform in trouble (5xx) gives none, whatever its body. */
  isDecisive?: boolean;
};

/** One request to the platform: it resolves with the answer's `result` as `data`, or fails. */
export function client({ accessToken, isDecisive }: Options = {}) {
  async function send<Result>(method: string, path: string, body?: unknown, settings?: Settings) {
    const answer = await exchange<ApiEnvelope<Result>>(
      {
        url: apiAddress(path),
        method,
        headers: appRequestHeaders(accessToken),
        data: body,
        params: settings?.params,
        validateStatus: (status) => !isDecisive || status < 500,
      },
      path,
    );
    return unwrap(answer, path);
  }
  return {
    get: <Result>(path: string, settings?: Settings) =>
      latestAnswer(() => send<Result>('GET', path, undefined, settings)),
    post: <Result>(path: string, body?: unknown, settings?: Settings) =>
      send<Result>('POST', path, body, settings),
    put: <Result>(path: string, body?: unknown, settings?: Settings) =>
      send<Result>('PUT', path, body, settings),
    delete: <Result>(path: string, settings?: Settings) =>
      send<Result>('DELETE', path, undefined, settings),
  };
}

function unwrap<Result>(answer: Answer<ApiEnvelope<Result>>, path: string): Answer<Result> {
  const { data: body, status } = answer;
  const hasFailed = status < 200 || status > 299;
  if (isError(body) && !isSuccess(body)) {
    apiLogError(answer);
    throw new DomainError(body.error);
  }
  if (hasFailed) {
    apiLogError(answer);
    throw new NetworkError(new Error(`Request failed with status code ${status}`), path, status);
  }
  apiLogSuccess(answer);
  return { ...answer, data: (isSuccess(body) ? body.result : undefined) as Result };
}

const has = (body: unknown, member: string) =>
  typeof body === 'object' && body !== null && member in body;

export function isSuccess(body: unknown): body is { result: unknown } {
  return has(body, 'result');
}

export function isError(body: unknown): body is { error: ApiErrorBody } {
  return has(body, 'error');
}

const requestLine = ({ config }: Pick<AxiosResponse, 'config'>) =>
  `${config?.method?.toUpperCase()} ${config?.url}`;

export function apiLogSuccess(answer: Pick<AxiosResponse, 'config'>) {
  apiLog(requestLine(answer), LogVariant.SUCCESS);
}

export function apiLogError(failure: Pick<AxiosResponse, 'config'>) {
  apiLog(requestLine(failure), LogVariant.ERROR);
}

/** True for a build that talks to a platform of its own, which a gate organization guards. */
export function isGateConnexion(): boolean {
  const publicAddresses = NativeConfig.PUBLIC_API_URLS.split(',').map(baseAddress);
  return !publicAddresses.includes(NativeConfig.API_BASIC_URL);
}
