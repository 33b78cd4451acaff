/*
 * Passes lines of text over standard input and output with blocking calls; whatever a read brings
 * beyond the first newline waits in `unread`.
 */
import { readSync, writeSync } from 'node:fs';
import { StringDecoder } from 'node:string_decoder';

/**
 * Holds back the first bytes of a letter that a chunk cuts in two.
 */
const decoder = new StringDecoder();
const chunk = Buffer.alloc(1 << 16);
let unread = '';

/** Blocks, as a native call does. The engine ends with its driver. */
export function readLine(): string {
  while (!unread.includes('\n')) {
    const size = readSync(0, chunk);
    if (size === 0) process.exit();
    unread += decoder.write(chunk.subarray(0, size));
  }
  const line = unread.slice(0, unread.indexOf('\n'));
  unread = unread.slice(line.length + 1);
  return line;
}

export function writeLine(line: string) {
  const bytes = Buffer.from(`${line}\n`);
  for (let at = 0; at < bytes.length; ) at += writeSync(1, bytes, at);
}
