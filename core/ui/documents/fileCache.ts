import { useSyncExternalStore } from 'react';
import { fetchFile } from '../../api/fetchFile';
import { hasDownload, removeAllDownloads, removeDownload } from '../../device/files/downloads';
import { closeWithSession } from '../../session/sessionClosers';
import { safeFileName } from '../files';

// What is known of a document belongs to it, not to its row: lists hand their rows on to others.

/** `path` is its address, `title` its name with the extension. */
export type FileData = { title: string; path: string };

type Entry = { sessionId: string; cancellation: AbortController; percent?: number; local?: string };

const entries = new Map<string, Entry>();
const watchers = new Set<() => void>();
let hasLeftovers = true;

export const documentKey = ({ path, title }: FileData, sessionId: string) =>
  JSON.stringify([sessionId, path, title]);

function watch(watcher: () => void) {
  watchers.add(watcher);
  return () => {
    watchers.delete(watcher);
  };
}

function setPercent(entry: Entry, percent: number | undefined) {
  if (entry.percent === percent) return;
  entry.percent = percent;
  for (const watcher of watchers) watcher();
}

/** In percent, while the document is being downloaded. */
export function useDownloadProgress(file: FileData, sessionId: string) {
  const key = documentKey(file, sessionId);
  return useSyncExternalStore(watch, () => entries.get(key)?.percent);
}

type Asked = Pick<Entry, 'sessionId' | 'cancellation'> & {
  url: string;
  getHeaders: () => Promise<Record<string, string>>;
};

/** The document's address on the phone: it is downloaded unless it is still there. */
export async function getLocalFile(
  file: FileData,
  { url, sessionId, cancellation, getHeaders }: Asked,
) {
  const key = documentKey(file, sessionId);
  const known = entries.get(key)?.local;
  if (known && hasDownload(known)) return known;
  // Nobody remembers what the app downloaded before it was started again.
  if (hasLeftovers) removeAllDownloads();
  hasLeftovers = false;

  const entry: Entry = { sessionId, cancellation };
  entries.set(key, entry);
  setPercent(entry, 0);
  try {
    entry.local = await fetchFile({
      url,
      name: safeFileName(file.title),
      getHeaders,
      signal: cancellation.signal,
      onProgress: (percent) => setPercent(entry, percent),
    });
    return entry.local;
  } finally {
    setPercent(entry, undefined);
  }
}

/** Ends and removes the downloads of a screen that closes. */
export function clearFileCache(sessionId: string) {
  for (const [key, entry] of entries) {
    if (entry.sessionId !== sessionId) continue;
    entry.cancellation.abort();
    if (entry.local) removeDownload(entry.local);
    entries.delete(key);
  }
}

closeWithSession(() => {
  for (const { sessionId } of entries.values()) clearFileCache(sessionId);
  removeAllDownloads();
});
