const SIZE_SUFFIX = /_s(0|1080|48|32|20)$/;

const extensionOf = (path: string) => path.slice(path.lastIndexOf('.') + 1);

/** The address of a picture's variant of 60 pixels. */
export function buildAvatarUrl(path: string | undefined, baseUrl: string): string {
  if (!path) return `${baseUrl}/`;
  const stem = path.replace(/\.[^.]*$/, '').replace(SIZE_SUFFIX, '');
  const small = `${stem}_s60.${extensionOf(path)}`;
  return small.startsWith('http') ? small : `${baseUrl}${small}`;
}

export function fetchAvatarData(path: string, baseUrl: string) {
  const extension = extensionOf(path);
  const type = `image/${extension === 'jpg' ? 'jpeg' : extension}`;
  return { url: buildAvatarUrl(path, baseUrl), type };
}
