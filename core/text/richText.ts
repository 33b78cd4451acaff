/*
 * Turns the engine's styled tree into plain records that can be drawn without the engine.
 * toRichText starts at the root's children; toBlock sorts each node into a run of text, an embed,
 * a table or a block, and goes down into its children. Runs nest only runs and strings, while
 * blocks and tables hold any record. Margins are settled last among siblings, once their styles
 * are known. convertText keeps the records and hands them out again, so whoever receives them must
 * copy rather than change them.
 */
import type { TNode } from '@native-html/transient-render-engine';
import { Platform, type TextStyle, type ViewStyle } from 'react-native';
import { FONT_BOLD, FONT_ITALIC, FONT_REGULAR, SPACING_XS } from '../theme/theme';
import { TEXT_FONT_SIZE } from './tagStyles';

/**
 * Comes from an "a" element with at least one of the two; an anchor with neither is drawn as
 * ordinary text.
 */
export type RichLink = { href?: string; login?: string };
export type RichRun = {
  kind: 'text';
  style: TextStyle;
  children: (RichRun | string)[];
  link?: RichLink;
};
export type RichBlock = {
  kind: 'block';
  style: ViewStyle;
  children: RichNode[];
  link?: RichLink;
  isHeading?: boolean;
};
export type RichEmbed = {
  kind: 'img' | 'iframe' | 'progress';
  attributes: Partial<Record<string, string>>;
};
export type RichTable = { kind: 'table'; style: ViewStyle; columns: number; children: RichNode[] };

/** A text as it is drawn, with every style worked out: plain records, cheap to keep and to draw again. */
export type RichNode = RichRun | RichBlock | RichEmbed | RichTable;

const MONOSPACE = Platform.OS === 'ios' ? 'Menlo' : 'monospace';
/**
 * A size of 16 gets lines of 22, one of 72 gets 99.
 */
const LINE_HEIGHT = 22 / 16;
const LONGEST = 1000;
const ROW: ViewStyle = { flexDirection: 'row' };

/** `rest` is what one text may not draw any more: it follows as plain text. */
export function toRichText(root: TNode, rest: string): RichNode[] {
  // The remainder is added after the margins are collapsed, in the root's own text style.
  const nodes = toBlocks(root.children);
  return rest ? [...nodes, { kind: 'text', style: toTextStyle(root), children: [rest] }] : nodes;
}

function toBlocks(nodes: readonly TNode[]): RichNode[] {
  return collapseMargins(nodes.flatMap(toBlock));
}

function toBlock(node: TNode): RichNode[] {
  const { type, tagName, attributes, children } = node;
  // Returning a list lets an empty node vanish without leaving a gap in its parent's children.
  if (type === 'empty') return [];
  if (type === 'text' || type === 'phrasing') return [toRun(node)];
  if (tagName === 'img' || tagName === 'iframe' || tagName === 'progress') {
    return [{ kind: tagName, attributes }];
  }
  let style = withinBounds(node.styles.nativeBlockRet);
  if (tagName === 'table') {
    return [{ kind: 'table', style, columns: countColumns(node), children: toBlocks(children) }];
  }
  const isList = tagName === 'ul' || tagName === 'ol';
  // A list inside an item follows that item's words without a gap.
  if (isList && node.parent?.tagName === 'li') style = { ...style, marginTop: 0 };
  const block: RichBlock = {
    kind: 'block',
    style,
    children: isList ? toListItems(node) : toBlocks(children),
    link: toLink(node),
    isHeading: /^h\d$/.test(tagName ?? ''),
  };
  return [block];
}

/** One post's "height: 99999999px" would wall off all that follows it in the feed. */
function withinBounds(style: object): ViewStyle {
  // Numbers pass up to 1000 either way. Strings are judged by their leading number: "50%" stays
  // and "300%" goes. "auto" or a colour name gives NaN, which isn't above 100, so it stays; hence
  // the negated comparison.
  const isSane = (value: unknown) =>
    typeof value === 'number'
      ? Math.abs(value) <= LONGEST
      : !(Number.parseFloat(String(value)) > 100);
  return Object.fromEntries(Object.entries(style).filter(([, value]) => isSane(value)));
}

function toRun(node: TNode): RichRun {
  const run: RichRun = { kind: 'text', style: toTextStyle(node), children: [], link: toLink(node) };
  if (node.type === 'text') {
    // The text of a code block ends with a line break, which would be drawn as an empty last line.
    const isCodeBlock = node.tagName === 'code' && node.data.endsWith('\n');
    run.children.push(node.tagName === 'br' ? '\n' : isCodeBlock ? node.data.trimEnd() : node.data);
  }
  for (const child of node.children) {
    if (child.type === 'empty') continue;
    // Bare text looks like what holds it, and needs no view of its own.
    run.children.push(child.type === 'text' && !child.tagName ? child.data : toRun(child));
  }
  return run;
}

function toLink({ tagName, attributes: { href, login } }: TNode): RichLink | undefined {
  return tagName === 'a' && (href || login) ? { href, login } : undefined;
}

/** The app's bold and italic are fonts of their own. A size of nothing would end an Android app. */
function toTextStyle({ styles }: TNode): TextStyle {
  const { fontFamily, fontWeight, fontStyle, fontSize, ...rest } = styles.nativeTextFlow;
  const isBold = fontWeight === 'bold' || Number(fontWeight) >= 600;
  const isItalic = fontStyle === 'italic';
  // A missing, unreadable or zero size becomes the usual one; then 2 is raised to 6 and 500
  // lowered to 72.
  const size = Math.min(Math.max(Number(fontSize) || TEXT_FONT_SIZE, 6), 72);
  // Bold wins the choice of font, so text that is both gets its slant from fontStyle below. Italic
  // alone has its own font and must not be slanted twice.
  const family = isBold ? FONT_BOLD : isItalic ? FONT_ITALIC : FONT_REGULAR;
  return {
    ...rest,
    ...styles.nativeTextRet,
    backgroundColor: styles.nativeBlockRet.backgroundColor,
    fontFamily: fontFamily === 'monospace' ? MONOSPACE : family,
    fontStyle: isBold && isItalic ? 'italic' : 'normal',
    fontSize: size,
    lineHeight: Math.round(size * LINE_HEIGHT),
  } as TextStyle;
}

function toListItems(list: TNode): RichNode[] {
  const start = Number.parseInt(list.attributes.start ?? '', 10);
  // Tested for NaN and not for falsehood, so that a list with start="0" does begin at 0.
  const first = Number.isNaN(start) ? 1 : start;
  const style = { ...toTextStyle(list), backgroundColor: undefined, minWidth: 22, flexShrink: 0 };
  // Numbers are given after empty nodes have dropped out, so they leave no hole in the count. With
  // start="5" the items read "5. ", "6. " and so on.
  return list.children.flatMap(toBlock).map((item, index) => {
    const prefix = list.tagName === 'ol' ? `${first + index}. ` : '•';
    return {
      kind: 'block',
      style: { ...ROW, paddingLeft: SPACING_XS },
      children: [
        { kind: 'text', style, children: [prefix] },
        { kind: 'block', style: { flexShrink: 1 }, children: [item] },
      ],
    };
  });
}

function countColumns({ tagName, children }: TNode): number {
  // The search ends at a row, so a table nested in a cell doesn't widen the outer one. Rows of two
  // and three cells make three columns; a table without rows has one.
  if (tagName === 'tr') return children.length;
  return children.reduce((most, child) => Math.max(most, countColumns(child)), 1);
}

/** As on a web page, two margins that meet count once; at the edges none counts. */
function collapseMargins(nodes: RichNode[]): RichNode[] {
  // Infinity swallows whatever top margin the first block has.
  let above = Number.POSITIVE_INFINITY;
  return nodes.map((node, index) => {
    if (node.kind !== 'block' && node.kind !== 'table') {
      // Runs and embeds bring no margin here, so a block after one keeps its full top margin.
      above = 0;
      return node;
    }
    // Only what exceeds the margin above is added: 10 below one block and 16 on top of the next
    // become 10 and 6, together 16.
    const marginTop = Math.max(0, (Number(node.style.marginTop) || 0) - above);
    above = index === nodes.length - 1 ? 0 : Number(node.style.marginBottom) || 0;
    return { ...node, style: { ...node.style, marginTop, marginBottom: above } };
  });
}
