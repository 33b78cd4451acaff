import { readableAddress } from './pickedCopies.web';

export type LocalFile = { filename: string; path?: string; base64?: string; type?: string };

/** Puts a file into a form. A page's files lie behind addresses that only it can read. */
export async function appendFile(form: FormData, field: string, file: LocalFile) {
  form.append(field, await contentOf(file), file.filename);
  return () => {};
}

async function contentOf({ base64, path, type }: LocalFile): Promise<Blob> {
  if (base64 === undefined && path) return (await fetch(await readableAddress(path))).blob();
  const bytes = Uint8Array.from(atob(base64 ?? ''), (character) => character.charCodeAt(0));
  return new Blob([bytes], { type: type ?? 'application/octet-stream' });
}
