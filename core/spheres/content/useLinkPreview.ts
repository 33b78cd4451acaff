import { useEffect, useSyncExternalStore } from 'react';
import { readWebPage } from '../../api/readWebPage';
import { closeWithSession } from '../../session/sessionClosers';
import { extractPreview, type PagePreview } from './pagePreview';

/** By address; null for a page that has none, or that couldn't be read. */
const previews = new Map<string, PagePreview | null>();
/** Pages that are being read, or have been. */
const asked = new Set<string>();
const watchers = new Set<() => void>();

closeWithSession(() => {
  previews.clear();
  asked.clear();
});

function watch(watcher: () => void) {
  watchers.add(watcher);
  return () => {
    watchers.delete(watcher);
  };
}

async function read(url: string) {
  if (asked.has(url)) return;
  asked.add(url);
  try {
    const { html, address } = await readWebPage(url);
    previews.set(url, extractPreview(html, address));
  } catch {
    previews.set(url, null);
    asked.delete(url);
  }
  for (const watcher of watchers) watcher();
}

/** A page's preview, undefined until its first answer. It is read once its card can be seen. */
export function useLinkPreview(url: string, isVisible: boolean) {
  useEffect(() => {
    if (isVisible) read(url);
  }, [url, isVisible]);
  return useSyncExternalStore(watch, () => previews.get(url));
}
