import { DOMParser, type Element, onErrorStopParsing } from '@xmldom/xmldom';

export type { Element };

/** Text that is XML already. */
export type Xml = { text: string };

type Part = string | number | false | undefined | Xml | Element | Part[];

/** What the namespaces of most extensions begin with. */
export const PROTOCOL = 'http://jabber.org/protocol';

function write(part: Part): string {
  if (part === undefined || part === false) return '';
  if (Array.isArray(part)) return part.map(write).join('');
  if (typeof part === 'object') return 'text' in part ? part.text : part.toString();
  return String(part).replace(/[&<>'"]/g, (sign) => `&#${sign.charCodeAt(0)};`);
}

/** Texts and numbers are escaped; the line breaks of the template itself are left out. */
export function xml(pieces: TemplateStringsArray, ...parts: Part[]): Xml {
  const written = pieces.map((piece, index) => piece.replace(/\n\s*/g, '') + write(parts[index]));
  return { text: written.join('') };
}

const parser = new DOMParser({ onError: onErrorStopParsing, normalizeLineEndings: String });

export const parse = (text: string) =>
  parser.parseFromString(text, 'text/xml').documentElement as Element;

export const children = (parent: Element | undefined) =>
  Array.from(parent?.childNodes ?? []).filter((node) => node.nodeType === 1) as Element[];

/** The first element of that name, at any depth. */
export const find = (parent: Element | undefined, name: string) =>
  parent?.getElementsByTagName(name).item(0) ?? undefined;

export const attribute = (element: Element | undefined, name: string) =>
  element?.getAttribute(name) ?? '';

export const textOf = (parent: Element | undefined, name: string) =>
  find(parent, name)?.textContent ?? '';

export const bare = (jid: string) => jid.replace(/\/.*/s, '');
export const nodeOf = (jid: string) => bare(jid).replace(/@?[^@]*$/, '');
export const domainOf = (jid: string) => bare(jid).replace(/.*@/, '');
export const resourceOf = (jid: string) => jid.slice(bare(jid).length + 1);

/** Thrown by whatever handles a stanza: it goes back to its sender with this error. */
export class Bounce extends Error {
  xml: Xml;

  constructor(type: 'auth' | 'cancel' | 'modify', condition: string) {
    super(condition);
    const name = { text: condition };
    this.xml = xml`<error type="${type}"><${name} xmlns="urn:ietf:params:xml:ns:xmpp-stanzas"/></error>`;
  }
}

export function bounce(type: 'auth' | 'cancel' | 'modify', condition: string): never {
  throw new Bounce(type, condition);
}
