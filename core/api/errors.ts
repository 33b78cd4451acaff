/** The platform's code for "this session is over". */
export const SESSION_OVER = -33000;

/** The word of a write that the platform has had before: nobody needs to hear of it. */
export const TRANSACTION_ALREADY_DONE = 'TRANSACTION_ALREADY_DONE';

/** The `error` member of a platform answer. */
export type ApiErrorBody = { code: number; message: string; data?: unknown };

/** Every answer of the platform: either `result` or `error`. */
export type ApiEnvelope<Result = unknown> = { result?: Result; error?: ApiErrorBody };

/** How the store keeps a failure: an Error object would lose its message when it is saved. */
export type StoredError = {
  name: string;
  message: string;
  code?: number;
  data?: unknown;
  status?: number;
};

/** The platform refused the request. */
export class DomainError extends Error {
  override name = 'DomainError';
  code: number;
  data: unknown;

  constructor({ code, message, data }: ApiErrorBody) {
    super(message);
    this.code = code;
    this.data = data;
  }

  override toString() {
    return `code: ${this.code}, message: ${this.message} data: ${JSON.stringify(this.data)}`;
  }
}

/** An HTTP failure with a known status. */
export class HttpError extends Error {
  override name = 'HttpError';
  status: number;
  statusText: string;
  url: string;

  constructor(cause: Error, answer: { status: number; statusText: string; url: string }) {
    super(cause.message, { cause });
    this.status = answer.status;
    this.statusText = answer.statusText;
    this.url = answer.url;
  }

  override toString() {
    return `${this.status} ${this.url} ${this.message}`;
  }
}

/** The exchange itself failed: no answer, or one with a failure status. */
export class NetworkError extends Error {
  override name = 'NetworkError';
  url: string;
  status?: number;

  constructor(cause: Error, url: string, status?: number) {
    super(cause.message, { cause });
    this.url = url;
    this.status = status;
  }

  override toString() {
    return `${this.message} ${this.url}`;
  }
}

export function toStoredError(failure: unknown): StoredError {
  if (!(failure instanceof Error) && (typeof failure !== 'object' || failure === null)) {
    return { name: 'Error', message: String(failure ?? '') };
  }
  const { name, message, code, data, status } = failure as Partial<StoredError>;
  // The platform's own record of a refusal has a code and no name.
  const kind = typeof code === 'number' ? 'DomainError' : 'Error';
  return { name: name ?? kind, message: message ?? '', code, data, status };
}
