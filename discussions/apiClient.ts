import axios, { type AxiosRequestConfig } from 'axios';
import type { ClientActions, DiscussionSession } from './types';

type Headers = Record<string, string>;
type Envelope<Result> = { result?: Result; error?: string | { message?: string } };

const RETRIES = 3;
const LOST_TRANSFERS = ['ECONNABORTED', 'ERR_NETWORK'];
const PATIENCE_MS = 20_000;
/** An upload is given up when it is slower than this. */
const SLOWEST_BYTES_PER_MS = 5;

/** Not the app's: what is repeated here does no harm when it arrives twice. */
const http = axios.create();

async function transfer<Body>(request: AxiosRequestConfig, retries = RETRIES): Promise<Body> {
  try {
    return (await http.request<Body>(request)).data;
  } catch (failure) {
    const isLost = axios.isAxiosError(failure) && LOST_TRANSFERS.includes(failure.code ?? '');
    if (!isLost || retries === 0) throw failure;
    return transfer(request, retries - 1);
  }
}

function openEnvelope<Result>(answer: Envelope<Result> | null): Result {
  const { error, result } = answer ?? {};
  if (error) {
    throw new Error(typeof error === 'string' ? error : (error.message ?? JSON.stringify(error)));
  }
  if (result === undefined) throw new Error(JSON.stringify(answer));
  return result;
}

/** The library's requests to the platform and to the upload service. */
export class ApiClient implements ClientActions {
  private readonly baseUrl: string;
  private readonly settings: AxiosRequestConfig;

  static create(baseUrl: string, accessToken?: string, extraHeaders?: Headers) {
    return new ApiClient(baseUrl, accessToken, extraHeaders);
  }

  private constructor(baseUrl: string, accessToken?: string, extraHeaders?: Headers) {
    this.baseUrl = baseUrl;
    this.settings = {
      headers: {
        'content-type': 'application/json',
        ...(accessToken && { Authorization: `Bearer ${accessToken}` }),
        ...extraHeaders,
      },
      withCredentials: !accessToken,
      timeout: PATIENCE_MS,
    };
  }

  startSession(resourceId: string, resourceType: string) {
    const resource = `kelvaro${resourceType}-${resourceId}`;
    return this.post<DiscussionSession>(`${this.baseUrl}/discussions/sessions`, { resource });
  }

  /** Carries the slot's headers only: the upload host never sees the user's token. */
  uploadFile(data: Uint8Array, putUrl: string, headers: Headers) {
    return transfer({
      method: 'PUT',
      url: putUrl,
      // Of a view, axios sends the whole buffer.
      data: data.byteLength === data.buffer.byteLength ? data : new Uint8Array(data),
      headers: { ...headers, 'Content-Type': 'application/octet-stream' },
      withCredentials: false,
      timeout: PATIENCE_MS + Math.ceil(data.byteLength / SLOWEST_BYTES_PER_MS),
    });
  }

  private async post<Result>(url: string, data: object): Promise<Result> {
    const request = { ...this.settings, method: 'POST', url, data };
    return openEnvelope(await transfer<Envelope<Result>>(request));
  }
}
