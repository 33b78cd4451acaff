// The parts of "node@domain/resource". One that is missing is the empty text.

export function getBareJidFromJid(jid: string): string {
  const slash = jid.indexOf('/');
  return slash < 0 ? jid : jid.slice(0, slash);
}

export function getResourceFromJid(jid: string): string {
  return jid.slice(getBareJidFromJid(jid).length + 1);
}

export function getNodeFromJid(jid: string): string {
  const bare = getBareJidFromJid(jid);
  return bare.slice(0, Math.max(bare.indexOf('@'), 0));
}

export function getDomainFromJid(jid: string): string {
  const bare = getBareJidFromJid(jid);
  return bare.slice(bare.indexOf('@') + 1);
}

/** Servers answer in lower case, however they were asked. */
export const isSameBareJid = (one: string, other: string) =>
  one === other || getBareJidFromJid(one).toLowerCase() === getBareJidFromJid(other).toLowerCase();
