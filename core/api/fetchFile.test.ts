import { fetchFile } from './fetchFile';

const CONTENT = Array.from({ length: 25 }, (_, tens) => String(tens).padEnd(10, '.')).join('');

const part = (first: number, last: number, total = 250, body = CONTENT.slice(first, last + 1)) =>
  new Response(body, {
    status: 206,
    headers: { 'content-range': `bytes ${first}-${last}/${total}` },
  });
const whole = () => new Response(CONTENT, { headers: { 'content-length': '250' } });
const silent = () => new Response(new ReadableStream());

const realFetch = fetch;
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

function download(answers: Response[], onPercent?: (percent: number) => void) {
  const ranges: unknown[] = [];
  const percents: number[] = [];
  const cancellation = new AbortController();
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (_, request) => {
    ranges.push(new Headers(request?.headers).get('range'));
    return answers.shift() as Response;
  });
  const content = fetchFile({
    url: 'https://platform.example/file/1',
    name: 'notes.txt',
    getHeaders: async () => ({}),
    signal: cancellation.signal,
    onProgress: (percent) => {
      percents.push(percent);
      onPercent?.(percent);
    },
  }).then(async (path) => (await realFetch(path)).text());
  return { content, ranges, percents, cancellation };
}

test.each([
  ['whole', [whole()], [null], [100]],
  ['in one part', [part(0, 249)], [null], [100]],
  [
    'in three parts',
    [part(0, 99), part(100, 199), part(200, 249)],
    [null, 'bytes=100-199', 'bytes=200-'],
    [40, 80, 100],
  ],
])('a file comes %s', async (_, answers, ranges, percents) => {
  const asked = download(answers);
  expect(await asked.content).toBe(CONTENT);
  expect(asked).toMatchObject({ ranges, percents });
});

test.each([
  ['is refused', new Response('', { status: 404 })],
  ['is the whole file', whole()],
  ['names no range', new Response('a', { status: 206 })],
  ['begins elsewhere', part(0, 99)],
  ['is empty', part(100, 99)],
  ['is of another file', part(100, 199, 200)],
  ['is shorter than it says', part(100, 249, 250, 'a')],
])('a download fails when its second part %s', async (_, second) => {
  await expect(download([part(0, 99), second]).content).rejects.toMatchObject({
    message: 'chunk-download-error',
    statusText: `statusError: ${second.status}`,
  });
});

test('cancelled between two parts, it asks for no other', async () => {
  const asked = download([part(0, 99), part(100, 249)], () => asked.cancellation.abort());
  await expect(asked.content).rejects.toThrow();
  expect(asked.ranges).toEqual([null]);
});

test('a line that falls silent is lost', async () => {
  jest.useFakeTimers();
  const lost = expect(download([silent()]).content).rejects.toMatchObject({ name: 'NetworkError' });
  await jest.advanceTimersByTimeAsync(60_000);
  await lost;
});
