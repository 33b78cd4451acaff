import type { Download } from './downloads';
import { UNKNOWN_TYPE } from './fileTypes';

export const fetchStream: typeof fetch = (...request) => fetch(...request);

const addresses = new Set<string>();

export function createDownload(_name: string): Download {
  const pieces: BlobPart[] = [];
  return {
    append: (bytes) => pieces.push(bytes),
    finish: () => {
      // Without its real type: a page or a drawing from others would run with the app's rights.
      const address = URL.createObjectURL(new Blob(pieces, { type: UNKNOWN_TYPE }));
      addresses.add(address);
      return address;
    },
    discard: () => {},
  };
}

export const hasDownload = (path: string) => addresses.has(path);

export function removeDownload(path: string) {
  URL.revokeObjectURL(path);
  addresses.delete(path);
}

export const removeAllDownloads = () => addresses.forEach(removeDownload);

/** A browser saves the file. */
export async function openDownload(path: string, name: string): Promise<boolean> {
  Object.assign(document.createElement('a'), { href: path, download: name }).click();
  return true;
}
