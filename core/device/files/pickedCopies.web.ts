import { useEffect, useState } from 'react';
import { heldCopies } from './picked';

// A picked file's "blob:" address dies with the page: its bytes are kept under that address's id.
const openShelf = () => caches.open('picked');
const keyOf = (id: string) => `/picked/${id}`;

/** The address that each copy has in this page. */
const addresses = new Map<string, string>();

export const copyIdOf = (path: string) => /^blob:.*\/([\w-]+)$/.exec(path)?.[1];

export async function keepCopy(file: File): Promise<string> {
  const path = URL.createObjectURL(file);
  const id = copyIdOf(path) ?? '';
  heldCopies.add(id);
  addresses.set(id, path);
  await (await openShelf()).put(keyOf(id), new Response(file));
  return path;
}

export async function listCopies(): Promise<string[]> {
  const requests = await (await openShelf()).keys();
  return requests.map(({ url }) => url.slice(url.lastIndexOf('/') + 1));
}

export async function removeCopy(id: string) {
  URL.revokeObjectURL(addresses.get(id) ?? '');
  addresses.delete(id);
  await (await openShelf()).delete(keyOf(id));
}

/** A picked file's address in this page. Any other address stays as it is. */
export async function readableAddress(path: string): Promise<string> {
  const id = copyIdOf(path);
  if (!id) return path;
  if (!addresses.has(id)) {
    const bytes = await (await globalThis.caches?.match(keyOf(id)))?.blob();
    if (bytes && !addresses.has(id)) addresses.set(id, URL.createObjectURL(bytes));
  }
  return addresses.get(id) ?? path;
}

/** Where a picture or a player finds a picked file now; nothing while it is being fetched. */
export function useReadableAddress(path: string | undefined) {
  const id = path && copyIdOf(path);
  const known = id ? addresses.get(id) : path;
  const [found, setFound] = useState<{ path: string; address: string }>();
  useEffect(() => {
    if (path && !known) readableAddress(path).then((address) => setFound({ path, address }));
  }, [path, known]);
  return known ?? (found?.path === path ? found?.address : undefined);
}

export async function convertMediaToUint8Array(path: string): Promise<Uint8Array> {
  const answer = await fetch(await readableAddress(path));
  return new Uint8Array(await answer.arrayBuffer());
}
