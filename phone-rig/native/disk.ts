/** The phone's files, by their addresses. A folder is there while it holds one. */
export const disk = new Map<string, Uint8Array>();

export function readFile(uri: string): Uint8Array {
  const bytes = disk.get(uri);
  if (!bytes) throw new Error(`No such file: ${uri}`);
  return bytes;
}
