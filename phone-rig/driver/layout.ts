// Lays views out with the phones' own layout engine, so that lists measure and draw their rows.
import Yoga, { type Node } from 'yoga-layout';
import { deliver, INSETS, type Moves, type Props, WINDOW } from '../protocol.ts';
import { isField, isRawText, isText, textOf, type View, withDescendants } from './views.ts';

/** Styles whose value is a word, with the family of Yoga's constants that holds it. */
const WORDS = {
  flexDirection: 'FLEX_DIRECTION',
  justifyContent: 'JUSTIFY',
  alignItems: 'ALIGN',
  alignSelf: 'ALIGN',
  alignContent: 'ALIGN',
  flexWrap: 'WRAP',
  overflow: 'OVERFLOW',
  display: 'DISPLAY',
};
const SIZES = [
  'flex',
  'flexGrow',
  'flexShrink',
  'flexBasis',
  'width',
  'height',
  'minWidth',
  'minHeight',
  'maxWidth',
  'maxHeight',
  'aspectRatio',
];
const GAPS = { gap: Yoga.GUTTER_ALL, rowGap: Yoga.GUTTER_ROW, columnGap: Yoga.GUTTER_COLUMN };
/**
 * The empty name stands for all sides at once: `margin`, `padding`, `borderWidth` and `inset`.
 */
const EDGES = ['', 'Top', 'Right', 'Bottom', 'Left', 'Start', 'End', 'Horizontal', 'Vertical'];

const FILL = { position: 'absolute', top: 0, left: 0, right: 0, bottom: 0 };
/** What native views do to their own style. */
const NATIVE_STYLES: Record<string, Props> = {
  RNSScreen: FILL,
  RNSScreenStackHeaderConfig: { display: 'none' },
  RNSFullWindowOverlay: FILL,
  RNGestureHandlerDetector: { display: 'contents' },
  AndroidProgressBar: { minWidth: 20, minHeight: 20 },
  RCTSwitch: { width: 51, height: 31 },
  Switch: { width: 51, height: 31 },
  AndroidSwitch: { width: 47, height: 27 },
};

const config = Yoga.Config.create();
// With all errata Yoga keeps its older behaviour where that departs from flexbox on the web. The
// scale factor rounds frames to whole pixels, so a scale of 3 gives thirds of a point.
config.setErrata(Yoga.ERRATA_ALL);
config.setPointScaleFactor(WINDOW.scale);

/**
 * Builds the name of a constant: `space-between` in `JUSTIFY` becomes `JUSTIFY_SPACE_BETWEEN`,
 * `nowrap` in `WRAP` becomes `WRAP_NO_WRAP`. Without a word it answers undefined, which `set`
 * passes over.
 */
const constant = (family: string, word: unknown): unknown => {
  const name = String(word).toUpperCase().replace('-', '_').replace('NOWRAP', 'NO_WRAP');
  return word ? Reflect.get(Yoga, `${family}_${name}`) : undefined;
};

/** A rule of thumb: a letter is half as wide as it is high, an emoji square. */
function measureText(view: View, room: number) {
  const { lineHeight, numberOfLines, text, placeholder, multiline } = view.props;
  // The largest font among the text and those nested in it counts for the whole, 14 if none is
  // set. At 16, forty letters are 320 wide: in a room of 300 they take two lines, 38.4 high.
  const size = Math.max(...withDescendants(view).map(({ props }) => props.fontSize ?? 0)) || 14;
  const words = isField(view) ? text || placeholder || ' ' : textOf(view);
  const widthOf = (line: string) =>
    [...line].reduce((sum, letter) => sum + size * (letter > '\ud7ff' ? 1 : 0.5), 0);
  const widths = words.split('\n').map(widthOf);
  // An empty line still takes one line's height, and so does any line when the room is Infinity.
  const lines = widths.reduce((sum, width) => sum + Math.max(1, Math.ceil(width / room)), 0);
  const mostLines = isField(view) && !multiline ? 1 : numberOfLines || Infinity;
  return {
    width: Math.min(Math.max(...widths), room),
    height: Math.min(lines, mostLines) * (lineHeight || size * 1.2),
  };
}

/**
 * Later spreads win: an animated value replaces the one from the props, and a native view's own
 * style replaces both.
 */
function styleOf({ name, props, animated }: View): Props {
  const style = { ...props, ...animated, ...NATIVE_STYLES[name] };
  if (name !== 'RNCSafeAreaView') return style;
  const edges = style.edges as Props | undefined;
  // The inset is added to the app's own padding, not put in its place. With a `padding` of 16 and
  // nothing more specific, the top gets 16 plus `INSETS.top`, or just 16 if that edge is `off`.
  const padded = (side: 'top' | 'bottom', own: unknown) =>
    Number(own ?? style.paddingVertical ?? style.padding ?? 0) +
    (edges?.[side] === 'off' ? 0 : INSETS[side]);
  return {
    ...style,
    paddingTop: padded('top', style.paddingTop),
    paddingBottom: padded('bottom', style.paddingBottom),
  };
}

function createNode(view: View): Node {
  const node = Yoga.Node.create(config);
  const style = styleOf(view);
  const set = (name: string, ...args: unknown[]) => {
    const setter = `set${name.charAt(0).toUpperCase()}${name.slice(1)}`;
    // The value is the last argument. Null and undefined are skipped, so that Yoga's default
    // stays.
    if ((args.at(-1) ?? null) !== null) deliver(node, [setter, ...args]);
  };
  for (const [name, family] of Object.entries(WORDS)) set(name, constant(family, style[name]));
  for (const name of SIZES) set(name, style[name]);
  for (const [name, gutter] of Object.entries(GAPS)) set('gap', gutter, style[name]);
  set('positionType', constant('POSITION_TYPE', style.position));
  for (const side of EDGES) {
    const edge = constant('EDGE', side || 'all');
    set('margin', edge, style[`margin${side}`]);
    set('padding', edge, style[`padding${side}`]);
    set('border', edge, style[`border${side}Width`]);
    // Leaves out Horizontal and Vertical, which serve margins, paddings and borders but not
    // positions here.
    if (!side.endsWith('al')) set('position', edge, style[side.toLowerCase() || 'inset']);
  }
  if (isText(view) || isField(view)) {
    // Yoga takes no children in a node that measures itself, which is why `nodeOf` gives texts and
    // fields none.
    node.setMeasureFunc((room) => measureText(view, room || Infinity));
  }
  return node;
}

/**
 * The words are kept beside the node because a change to a nested text invalidates that text
 * alone. Comparing them is how the text around it learns that it must be measured anew.
 */
const boxes = new WeakMap<View, { node: Node; words: string; children: Node[] }>();

/** Its style has changed. */
export const invalidate = (view: View) => void boxes.delete(view);

/** Yoga's node for a view: what hasn't changed keeps its own, and isn't laid out again. */
function nodeOf(view: View): Node {
  const words = isText(view) ? textOf(view) : '';
  const isLeaf = isText(view) || isField(view);
  const children = isLeaf ? [] : view.children.filter((child) => !isRawText(child)).map(nodeOf);
  const old = boxes.get(view);
  const box = old?.words === words ? old : { node: createNode(view), words, children: [] };
  const { node } = box;
  // Inserting a child marks the node for a new layout, so an unchanged list of children is left
  // alone.
  const isSame =
    children.length === box.children.length &&
    children.every((child, at) => child === box.children[at]);
  if (!isSame) {
    while (node.getChildCount()) node.removeChild(node.getChild(0));
    for (const [at, child] of children.entries()) {
      // A child that kept its node may still hang under its parent's former one, and Yoga refuses
      // to insert a node that has a parent.
      child.getParent()?.removeChild(child);
      node.insertChild(child, at);
    }
  }
  boxes.set(view, { node, words, children });
  return node;
}

/** Gives each view its frame, and answers with those that moved. */
export function layOut(root: View): Moves {
  nodeOf(root).calculateLayout(WINDOW.width, WINDOW.height);
  const moves: Moves = [];
  for (const view of withDescendants(root)) {
    const layout = boxes.get(view)?.node.getComputedLayout();
    // Raw texts and whatever lies within a text have no node of their own, and so get no frame.
    if (!layout) continue;
    const { left, top, width, height } = layout;
    const frame = { x: left || 0, y: top || 0, width: width || 0, height: height || 0 };
    // Reporting only real changes keeps the app from hearing of a layout that left a view where it
    // was.
    if (JSON.stringify(frame) === JSON.stringify(view.frame)) continue;
    view.frame = frame;
    moves.push([view.tag, frame]);
  }
  return moves;
}
