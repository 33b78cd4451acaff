import {
  type Element,
  isDomElement,
  isDomText,
  type Node,
  type NodeWithChildren,
  Text,
} from '@native-html/transient-render-engine';
import { dictionary } from '../tables/dictionary';
import { issueKeyOf } from './markers';
import { isShown, textOf } from './plainText';

/** A phone's stack of views ends long before a text's nesting has to. */
const DEEPEST = 30;
/** Each is a web view: a hundred fit into one post, and would end the app of all who open its sphere. */
const MOST_FRAMES = 5;
/** Room for a long article with a table of a thousand cells. */
const MOST_VIEWS = 3000;
/** What weighs more than a box with its text. A picture is a request too. */
const VIEWS = dictionary({ li: 5, table: 5, img: 15 });
const LONGEST_ADDRESS = 25;
/** The engine reads styles and rows of blanks in quadratic time: minutes for what nobody would see. */
const LONGEST_DECLARATION = 100;
const MOST_DECLARATIONS = 100;
const LONG_GAP = /([ \t]{99})[ \t]+/g;
/** What a link has of its own, and inheritance alone wouldn't overrule. */
const LINK_LOOK = /(?<![\w-])(?:color|text-decoration(?:-line)?)\s*:[^;]*/g;

type Known = { roleMentions: string[]; tags: object };

type Met = { frames: number; views: number; beyond: Node[] };

/** Readies the parsed HTML for drawing. Returns the words of what was too much, and is taken out. */
export function adjustElements(document: NodeWithChildren, known: Known): string {
  const met: Met = { frames: 0, views: 0, beyond: [] };
  adjustChildren(document, known, 0, met);
  const words = met.beyond.map(textOf).join('');
  return words.replace(/\s+/g, (gap) => (gap.includes('\n') ? '\n' : ' '));
}

/** Parents before their children. */
function adjustChildren(parent: NodeWithChildren, known: Known, depth: number, met: Met) {
  if (depth > DEEPEST) parent.children = [new Text(textOf(parent))];
  const shown = parent.children.filter(isShown);
  parent.children = [];
  for (const node of shown) {
    if (met.beyond.length > 0 || (isDomElement(node) && met.views >= MOST_VIEWS)) {
      met.beyond.push(node);
      continue;
    }
    parent.children.push(node);
    if (isDomElement(node)) {
      alterNode(node, known);
      if (node.name === 'iframe' && ++met.frames > MOST_FRAMES) node.name = 'div';
      met.views += VIEWS[node.name] ?? (node.children.length > 0 ? 2 : 1);
      adjustChildren(node, known, depth + 1, met);
    } else if (isDomText(node)) {
      node.data = node.data.replace(LONG_GAP, '$1');
      if (isDomElement(parent) && parent.name === 'a') node.data = alterData(node.data, parent);
      if (isDomElement(node.prev) && node.prev.name === 'br') node.data = node.data.trimStart();
    }
  }
}

function alterNode(element: Element, { roleMentions, tags }: Known) {
  const { name, attribs, children, parent } = element;
  // Else "List<String>" would take the rest of its paragraph with it.
  if (!Object.hasOwn(tags, name)) element.name = 'span';
  if (name === 'iframe' && children.length === 0) element.name = 'div';
  if (name === 'font' && attribs.color) {
    attribs.style = `color:${attribs.color};${attribs.style ?? ''}`;
  }
  // The engine looks their words up in plain objects, and fails on "constructor".
  for (const attribute of ['id', 'class', 'style']) {
    attribs[attribute] &&= attribs[attribute].replace(/\w+/g, (word) => (word in {} ? '' : word));
  }
  attribs.style &&= attribs.style
    .split(';')
    .filter(({ length }) => length <= LONGEST_DECLARATION)
    .slice(0, MOST_DECLARATIONS)
    .join(';');
  if (name !== 'a') return;

  const around = isDomElement(parent) && parent.attribs.style?.match(LINK_LOOK)?.slice(-4);
  if (around) attribs.style = [...around, attribs.style].join(';');
  // Whom a mention opens is what it shows, whatever its writer put into the tag.
  delete attribs.login;
  delete attribs.role;
  const [word] = children;
  if (attribs.class !== 'mention' || !isDomText(word)) return;
  const login = /^@([\w.-]+)/.exec(word.data)?.[1];
  if (login) attribs.login = login;
  else if (roleMentions.some((role) => word.data.includes(role))) attribs.role = 'mention';
}

function alterData(text: string, { attribs: { href, role } }: Element): string {
  if (role) return text.replaceAll('___', '\u00a0');
  if (!href) return text;
  const issueKey = issueKeyOf(text);
  if (issueKey) return issueKey;
  if (text !== href || /^mailto:/i.test(href)) return text;
  const shown = href.replace(/^[a-z][a-z\d+.-]*:\/\//i, '');
  return shown.length > LONGEST_ADDRESS ? `${shown.slice(0, LONGEST_ADDRESS)}...` : shown;
}
