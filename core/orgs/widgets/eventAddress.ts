/** The post that carries a widget's event: ".../SPHERE/message/POST", with anything behind its digits. */
export function readEventAddress(data: unknown) {
  const { url } = (data ?? {}) as { url?: unknown };
  const [, externalId, id] = /\/([^/]+)\/[^/]+\/(\d+)\/?(?:[?#].*)?$/.exec(String(url)) ?? [];
  return externalId ? { externalId, truneId: Number(id) } : undefined;
}
