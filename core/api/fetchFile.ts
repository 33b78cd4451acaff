import { createDownload, type Download, fetchStream } from '../device/files/downloads';
import { HttpError, NetworkError } from './errors';

type FileRequest = {
  url: string;
  /** Of the file on the phone. */
  name: string;
  /** Asked before each part: a long download outlives its token. */
  getHeaders: () => Promise<Record<string, string>>;
  signal: AbortSignal;
  onProgress: (percent: number) => void;
};

/** What has been written, the length of the last part, and the file's once it is known. */
type Stand = { done: number; partSize: number; total?: number };

/** A line that stays silent for so long is lost. */
const SILENCE_MS = 60_000;

/** Downloads a file in the parts that its server chooses, and answers with its address on the phone. */
export async function fetchFile(request: FileRequest): Promise<string> {
  const download = createDownload(request.name);
  try {
    let stand: Stand = { done: 0, partSize: 0 };
    while (stand.done !== stand.total) stand = await fetchPart(request, stand, download);
  } catch (failure) {
    download.discard();
    throw failure;
  }
  return download.finish();
}

function computeRangeHeader({ done, partSize, total = 0 }: Stand): string {
  return `bytes=${done}-${total > done + partSize ? done + partSize - 1 : ''}`;
}

/** A part counts when it goes on where the last one ended, in the same file. */
function readPart(contentRange: string | null, { done, total: known }: Stand) {
  const numbers = /^bytes (\d+)-(\d+)\/(\d+)$/.exec(contentRange ?? '');
  if (!numbers) return undefined;
  const [first, last, total] = numbers.slice(1).map(Number) as [number, number, number];
  const fits = first === done && first <= last && last < total && total === (known ?? total);
  return fits ? { end: last + 1, total } : undefined;
}

async function fetchPart(request: FileRequest, stand: Stand, download: Download): Promise<Stand> {
  const { url, getHeaders, signal, onProgress } = request;
  const isFirst = stand.total === undefined;
  const headers = {
    ...(await getHeaders()),
    ...(!isFirst && { Range: computeRangeHeader(stand) }),
  };
  const line = openLine(url, signal);
  try {
    const answer = await line.wait(() => fetchStream(url, { headers, signal: line.signal }));
    const { status } = answer;
    const unusable = () =>
      new HttpError(new Error('chunk-download-error'), {
        status,
        statusText: `statusError: ${status}`,
        url,
      });
    const part = status === 206 ? readPart(answer.headers.get('content-range'), stand) : undefined;
    if (!part && !(status === 200 && isFirst)) throw unusable();

    const size = part?.total ?? Number(answer.headers.get('content-length'));
    const reader = answer.body?.getReader();
    let { done } = stand;
    while (reader) {
      const { value } = await line.wait(() => reader.read());
      if (!value) break;
      await download.append(value);
      done += value.length;
      if (size > 0) onProgress(Math.min(100, Math.floor((done / size) * 100)));
    }
    if (part && done !== part.end) throw unusable();
    return { done, partSize: done - stand.done, total: part?.total ?? done };
  } finally {
    line.close();
  }
}

/** One exchange. Each step of it ends when the download is cancelled or the line falls silent. */
function openLine(url: string, cancellation: AbortSignal) {
  const exchange = new AbortController();
  let giveUp: (() => void) | undefined;
  const end = () => giveUp?.();
  cancellation.addEventListener('abort', end);
  return {
    signal: exchange.signal,
    wait<Result>(step: () => Promise<Result>) {
      const silence = setTimeout(end, SILENCE_MS);
      return new Promise<Result>((resolve, reject) => {
        giveUp = () => reject(new NetworkError(new Error('no-connexion'), url));
        if (cancellation.aborted) giveUp();
        else step().then(resolve, giveUp);
      }).finally(() => clearTimeout(silence));
    },
    close() {
      cancellation.removeEventListener('abort', end);
      exchange.abort();
    },
  };
}
