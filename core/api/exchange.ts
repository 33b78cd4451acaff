import axios, { AxiosError, type AxiosRequestConfig, type AxiosResponse } from 'axios';
import { NetworkError } from './errors';

const PATIENCE_MS = 30_000;

/** A hotel's sign-in page or a busy server's excuse, which come in the place of an answer. */
const isWebPage = (body: unknown) => typeof body === 'string' && /^\s*</.test(body);

export type Exchange = AxiosRequestConfig & { url: string; signal?: AbortSignal };

/**
 * Sends one request. Every failure is a `NetworkError`, and so is a connection on which nothing has
 * moved for a while: the phone's own time-out ends only the attempt to connect.
 */
export async function exchange<Body = unknown>(
  request: Exchange,
  path: string = request.url,
): Promise<AxiosResponse<Body>> {
  const connection = new AbortController();
  let isLost = false;
  let hasEnded = false;
  const lose = () => {
    isLost = true;
    connection.abort();
  };
  let patience = setTimeout(lose, PATIENCE_MS);
  const waitOn = () => {
    clearTimeout(patience);
    if (!hasEnded) patience = setTimeout(lose, PATIENCE_MS);
  };
  const cancel = () => connection.abort();
  request.signal?.addEventListener('abort', cancel);
  if (request.signal?.aborted) cancel();

  try {
    const answer = await axios.request({
      ...request,
      signal: connection.signal,
      onUploadProgress: request.data ? waitOn : undefined,
      onDownloadProgress: (progress) => {
        waitOn();
        request.onDownloadProgress?.(progress);
      },
    });
    if (!isWebPage(answer.data)) return answer;
    throw new AxiosError('a web page', undefined, answer.config, answer.request, answer);
  } catch (failure) {
    const status = axios.isAxiosError(failure) ? failure.response?.status : undefined;
    throw new NetworkError(isLost ? new Error('timeout') : (failure as Error), path, status);
  } finally {
    hasEnded = true;
    clearTimeout(patience);
    request.signal?.removeEventListener('abort', cancel);
  }
}
