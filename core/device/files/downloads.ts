import { randomUUID } from 'expo-crypto';
import { Directory, File, FileMode, Paths } from 'expo-file-system';
import { typeOfName } from './fileTypes';

/** React Native's own holds an answer in memory until it is whole. */
export { fetch as fetchStream } from 'expo/fetch';

/** A file that is being written. */
export type Download = {
  append: (bytes: Uint8Array<ArrayBuffer>) => unknown;
  /** Answers with the file's address. */
  finish: () => string;
  discard: () => void;
};

const root = () => new Directory(Paths.cache, 'downloads');

function remove(folder: Directory) {
  if (folder.exists) folder.delete();
}

/** In a folder of its own, inside the app's storage: two files may have one name. */
export function createDownload(name: string): Download {
  const file = new File(root(), randomUUID(), name);
  file.create({ intermediates: true });
  const handle = file.open(FileMode.WriteOnly);
  return {
    append: (bytes) => handle.writeBytes(bytes),
    finish: () => {
      handle.close();
      return file.uri;
    },
    discard: () => {
      handle.close();
      removeDownload(file.uri);
    },
  };
}

/** The phone empties the cache when it runs out of room. */
export const hasDownload = (path: string) => new File(path).exists;
export const removeDownload = (path: string) => remove(new File(path).parentDirectory);
export const removeAllDownloads = () => remove(root());

/** Hands the file to the system's viewer. False when no app of the phone can show it. */
export async function openDownload(path: string, name: string): Promise<boolean> {
  const file = new File(path);
  const mimeType = typeOfName(name);
  if (!(await file.canPreview({ mimeType }))) return false;
  await file.preview({ mimeType, title: name });
  return true;
}
