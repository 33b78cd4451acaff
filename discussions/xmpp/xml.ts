import { Strophe } from 'strophe.js';
import { XML_NS } from './vocabulary';

type Attributes = Record<string, string | number | undefined>;
type Content = Element | string | false | undefined;
/** The readers take what may be missing, so that a path needs no test at each step. */
type Found = Element | undefined;

const ELEMENT_NODE = 1;

/** XML has no way to write these; a server ends the session of whoever sends one. */
// biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is looked for
const UNWRITABLE = /[\u0000-\u0008\u000b\u000c\u000e-\u001f\ufffe\uffff]/g;
const writable = (text: string) => text.replace(UNWRITABLE, '');

/** Attributes without a value and empty content are left out. */
export function xml(name: string, attributes: Attributes = {}, ...content: Content[]): Element {
  const element = Strophe.xmlGenerator().createElement(name);
  for (const [key, value] of Object.entries(attributes)) {
    if (value !== undefined) element.setAttribute(key, writable(String(value)));
  }
  for (const part of content) {
    if (!part) continue;
    element.appendChild(typeof part === 'string' ? Strophe.xmlTextNode(writable(part)) : part);
  }
  return element;
}

const stanza =
  (name: string) =>
  (attributes: Attributes, ...content: Content[]) =>
    xml(name, { xmlns: XML_NS.CLIENT, ...attributes }, ...content);

export const iq = stanza('iq');
export const pres = stanza('presence');
export const msg = stanza('message');

export function submittedForm(formType: string, fields: Record<string, string> = {}) {
  return xml(
    'x',
    { xmlns: XML_NS.X_DATA, type: 'submit' },
    xml('field', { var: 'FORM_TYPE', type: 'hidden' }, xml('value', {}, formType)),
    ...Object.entries(fields).map(([name, value]) =>
      xml('field', { var: name }, xml('value', {}, value)),
    ),
  );
}

const isNamed = (node: Node, name?: string, namespace?: string): node is Element =>
  (name ? node.nodeName === name : node.nodeType === ELEMENT_NODE) &&
  (!namespace || (node as Element).namespaceURI === namespace);

/** Never deeper than one step: what a stanza carries inside was written by somebody else. */
export function child(parent: Found, name: string, namespace?: string): Found {
  for (let node = parent?.firstChild; node; node = node.nextSibling) {
    if (isNamed(node, name, namespace)) return node;
  }
}

export function children(parent: Found, name?: string, namespace?: string): Element[] {
  const found: Element[] = [];
  for (let node = parent?.firstChild; node; node = node.nextSibling) {
    if (isNamed(node, name, namespace)) found.push(node);
  }
  return found;
}

export const attribute = (element: Found, name: string) => element?.getAttribute(name) ?? '';

export const rawText = (element: Found) => element?.textContent ?? '';

/** With the five special characters of XML as entities, as the host is handed texts. */
export function getText(element: Found): string {
  const text = rawText(element);
  return /[&<>'"]/.test(text) ? Strophe.xmlescape(text) : text;
}

export const isError = (answer: Element) => attribute(answer, 'type') === 'error';
