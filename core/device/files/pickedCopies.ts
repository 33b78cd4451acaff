import { randomUUID } from 'expo-crypto';
import { Directory, File, Paths } from 'expo-file-system';
import { heldCopies } from './picked';

// Not in the cache, which the phone may empty while a post still waits for the network.
const folderOf = (...ids: string[]) => new Directory(Paths.document, 'picked', ...ids);

/** Posts from others carry addresses too: a name with an encoded slash would leave its folder. */
const COPY = /^file:.*\/picked\/([\w-]+)\/(?!.*%2f)([^/]+)$/i;

export const copyIdOf = (path: string) => COPY.exec(path)?.[1];

/** Takes a picker's file over. Only by copying does a "content://" address tell the file's name. */
export async function keepCopy(uri: string): Promise<File> {
  const id = randomUUID();
  heldCopies.add(id);
  const folder = folderOf(id);
  folder.create({ intermediates: true });
  const source = new File(uri);
  await (uri.startsWith(Paths.cache.uri) ? source.move(folder) : source.copy(folder));
  return folder.list()[0] as File;
}

export async function listCopies(): Promise<string[]> {
  const root = folderOf();
  return root.exists ? root.list().map(({ name }) => name) : [];
}

export async function removeCopy(id: string) {
  const folder = folderOf(id);
  if (folder.exists) folder.delete();
}

/** iOS moves the app's folder with each update. Any other address stays as it is. */
export function readableAddress(path: string): string {
  const [, id, name] = COPY.exec(path) ?? [];
  // The name stays encoded: `File` would leave its brackets bare, which Android refuses.
  return id ? `${folderOf(id).uri.replace(/\/$/, '')}/${name}` : path;
}

/** Where a picture or a player finds a picked file now. */
export const useReadableAddress = (path: string | undefined) => path && readableAddress(path);

export const convertMediaToUint8Array = (path: string): Promise<Uint8Array> =>
  new File(readableAddress(path)).bytes();
