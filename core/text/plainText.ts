import {
  isDomElement,
  isDomText,
  type Node,
  type NodeWithChildren,
  Text,
} from '@native-html/transient-render-engine';
import { parseHtml } from './htmlEngine';

const LINE = /^(?:p|div|br|li|tr|h[1-6])$/;
const CELL = /^t[dh]$/;

const NEVER_SHOWN = ['head', 'script', 'style'];

/** The engine's own `ignoredDomTags` joins such an element's content to the text before it. */
export const isShown = (node: Node) => !('name' in node && NEVER_SHOWN.includes(String(node.name)));

/** An HTML text without its markup, on one line. */
export function toPlainText(html: string): string {
  return textOf(parseHtml(html)).replace(/\s+/g, ' ').trim();
}

/** Lines and cells stay apart. Without recursion: a text may nest its elements deeper than the stack reaches. */
export function textOf(root: Node): string {
  let text = '';
  const waiting = [root];
  for (let node = waiting.pop(); node; node = waiting.pop()) {
    if (isDomText(node)) text += node.data;
    const name = isDomElement(node) ? node.name : '';
    const gap = LINE.test(name) ? '\n' : CELL.test(name) ? ' ' : '';
    text += gap;
    if (gap) waiting.push(new Text(gap));
    const { children = [] } = node as NodeWithChildren;
    for (const child of children.filter(isShown).reverse()) waiting.push(child);
  }
  return text;
}
