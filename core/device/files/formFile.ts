import { randomUUID } from 'expo-crypto';
import { File, Paths } from 'expo-file-system';
import { readableAddress } from './pickedCopies';

export type LocalFile = { filename: string; path?: string; base64?: string; type?: string };

/** Puts a file into a form. The answer removes what had to be written to the phone for it. */
export async function appendFile(form: FormData, field: string, file: LocalFile) {
  const { filename: name, type = 'application/octet-stream' } = file;
  if (file.base64 === undefined && file.path) {
    const uri = readableAddress(`file://${file.path.replace(/^file:\/\//, '')}`);
    form.append(field, { uri, name, type } as unknown as Blob);
    return () => {};
  }
  const copy = new File(Paths.cache, randomUUID());
  await copy.write(file.base64 ?? '', { encoding: 'base64' });
  form.append(field, { uri: copy.uri, name, type } as unknown as Blob);
  return () => copy.delete();
}
