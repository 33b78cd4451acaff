/*
 * Answers downloads whose size, portions and pace depend on the way in the address, while the
 * extension decides the content. serve checks the sign-in, the way and the requested range in
 * turn, then hands the chosen span of bytes to piecesOf. That generator makes 64 KiB at a time, so
 * even the file of 100 MiB is never built as a whole.
 */
import { readFileSync } from 'node:fs';
import { setTimeout as sleep } from 'node:timers/promises';
import { type Call, Flow, Page, type Routes } from '../call.ts';
import { findLogin } from '../sessions.ts';

// Every file of the world is made from its address, /file/WAY/NAME. All but the public ones need a token.

type Way = {
  /** Without it the file is as long as its text. */
  size?: number;
  /** The most that one answer carries. */
  part?: number;
  /** Between two pieces, in milliseconds. */
  pause?: number;
};

const PIECE = 64 * 1024;
const MEGABYTE = 1024 * 1024;

/**
 * `slow` gives 1 MiB per answer in 16 pieces with 100 ms after each, so about 1.6 seconds.
 */
const WAYS: Record<string, Way> = {
  public: {},
  whole: {},
  parts: { size: 250_000, part: 100_000 },
  slow: { size: 4 * MEGABYTE, part: MEGABYTE, pause: 100 },
  huge: { size: 100 * MEGABYTE, part: 5 * MEGABYTE },
};

const TYPES: Record<string, string> = { pdf: 'application/pdf', mp4: 'video/mp4' };
const VIDEO = readFileSync(new URL('../files/video.mp4', import.meta.url));

/** One page that shows the file's name. */
function pdf(name: string): Buffer {
  // Brackets and backslashes would end or escape the PDF string, so they are dropped from the
  // name.
  const text = `BT /F1 18 Tf 60 760 Td (${name.replace(/[()\\]/g, '')}) Tj ET`;
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F1 5 0 R>>>>>>',
    `<</Length ${text.length}>>\nstream\n${text}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica/Encoding/WinAnsiEncoding>>',
  ];
  let body = '%PDF-1.4\n';
  let places = 'xref\n0 6\n0000000000 65535 f \n';
  for (const [index, object] of objects.entries()) {
    // The table needs the byte offset of each object, noted before the object is added: the first
    // starts at 9, right after the header line. Character counts serve as byte counts only because
    // the result is written as latin1, one byte per character.
    places += `${String(body.length).padStart(10, '0')} 00000 n \n`;
    body += `${index + 1} 0 obj\n${object}\nendobj\n`;
  }
  const end = `trailer\n<</Size 6/Root 1 0 R>>\nstartxref\n${body.length}\n%%EOF\n`;
  return Buffer.from(body + places + end, 'latin1');
}

function contentOf(way: string, name: string, extension: string): Buffer {
  if (extension === 'mp4') return VIDEO;
  return extension === 'pdf' ? pdf(name) : Buffer.from(`${way}/${name}\n`);
}

/** A long file repeats its content. */
async function* piecesOf(content: Buffer, from: number, to: number, pause?: number) {
  for (let at = from; at < to; at += PIECE) {
    // Byte n of the file is the content's byte n modulo its length, wherever a range starts. With
    // 10 bytes of content, the piece at 65536 begins with byte 6. Parts fetched separately
    // therefore fit together.
    const shift = at % content.length;
    const turned = Buffer.concat([content.subarray(shift), content.subarray(0, shift)]);
    yield Buffer.alloc(Math.min(PIECE, to - at), turned);
    if (pause) await sleep(pause);
  }
}

function serve({ params: { way = '', name = '' }, token, query, headers }: Call): Page {
  const isSignedIn = findLogin(token || String(query.auth_token ?? ''));
  if (way !== 'public' && !isSignedIn) return new Page('', {}, 401);
  // Has to come before the lookup, since `refused` is not among the WAYS and would get a 404.
  if (way === 'refused') return new Page('', {}, 403);
  if (!WAYS[way]) return new Page('', {}, 404);

  const extension = name.split('.').at(-1)?.toLowerCase() ?? '';
  const content = contentOf(way, name, extension);
  const { size = content.length, part = size, pause } = WAYS[way];
  // Any other form of range, or none, leaves all three undefined, and the answer starts at byte 0.
  const [asked, first, last] = /^bytes=(\d+)-(\d*)$/.exec(String(headers.range)) ?? [];
  const from = Number(first ?? 0);
  if (from >= size) return new Page('', {}, 416);
  // The range's last byte is inclusive, hence the + 1. For `parts`, `bytes=200000-` ends at
  // 250000, the smallest of the three limits.
  const to = Math.min(from + part, last ? Number(last) + 1 : size, size);
  // A way with a `part` limit answers 206 even when no range was asked: `parts` then sends `bytes
  // 0-99999/250000`.
  const isPart = !!asked || to < size;
  const said = {
    'Content-Type': TYPES[extension] ?? 'application/octet-stream',
    'Content-Length': String(to - from),
    'Accept-Ranges': 'bytes',
    'Cache-Control': 'no-store',
    ...(isPart && { 'Content-Range': `bytes ${from}-${to - 1}/${size}` }),
  };
  return new Flow(piecesOf(content, from, to, pause), said, isPart ? 206 : 200);
}

export const filePages: Routes = { 'GET /file/:way/:name': serve };
