const ENOUGH_BYTES = 512 * 1024;
const PATIENCE = 10_000;

/**
 * The beginning of an outside web page, asked for without anything that tells who asks, and the
 * address it was found at. What is no page gives an empty text; no answer in time fails.
 */
export async function readWebPage(address: string): Promise<{ html: string; address: string }> {
  const request = new AbortController();
  const timer = setTimeout(() => request.abort(), PATIENCE);
  try {
    const answer = await fetch(address, { credentials: 'omit', signal: request.signal });
    if (answer.status >= 500) throw new Error(`status ${answer.status}`);
    const type = answer.headers.get('content-type') ?? 'text/html';
    const body = answer.ok && /html/i.test(type) ? answer.body : null;
    return { html: body ? await readStart(body, type) : '', address: answer.url || address };
  } finally {
    clearTimeout(timer);
    request.abort();
  }
}

async function readStart(body: ReadableStream<Uint8Array>, type: string): Promise<string> {
  const reader = body.getReader();
  // A phone's decoder knows UTF-8 only.
  const utf8 = /iso-8859-1|windows-1252/i.test(type) ? undefined : new TextDecoder();
  let text = '';
  for (let left = ENOUGH_BYTES; left > 0; ) {
    const { value } = await reader.read();
    if (!value) break;
    const bytes = value.subarray(0, left);
    left -= bytes.length;
    text +=
      utf8?.decode(bytes, { stream: true }) ??
      Array.from(bytes, (byte) => String.fromCharCode(byte)).join('');
  }
  return text;
}
