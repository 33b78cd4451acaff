// React Native's renderer: it keeps the views that React commits, and the driver lays them out.
import { type Frame, type Moves, type Props, ROOT_TAG, type Tree } from '../protocol.ts';
import { askDriver, enqueue, noteCall, tellDriver } from './driver.ts';
import { nothing } from './standIn.ts';
import { startAnimation } from './timers.ts';
import { workSinceLaunch } from './work.ts';

const DEFAULT_PRIORITY = 0;
const DISCRETE_PRIORITY = 1;
const SCREEN_TRANSITION = 50;

/** Worklets copy a node's fields to the other runtime, but not those under a symbol. */
const CONTENT = Symbol('content');

type Content = { name: string; props: Props; children: ShadowNode[] };
type ShadowNode = { tag: number; REANIMATED_MAGIC_KEY: 1; [CONTENT]: Content };
type Tagged = { tag: number };
type Measured = (...numbers: number[]) => void;

/**
 * React's handle for each view, by tag, which events must carry back. Entries stay when a view
 * goes.
 */
const fibers = new Map<number, unknown>();
const frames = new Map<number, Frame>();
/**
 * The views of the latest commit, outermost first, since `mount` enters a view before its
 * children. `outermostFiber` relies on that order.
 */
let mounted = new Map<number, { node: ShadowNode; parent: number }>();
let dispatchEvent: (fiber: unknown, name: string, payload: object) => void;
let priority = DEFAULT_PRIORITY;

const nodeOf = (tag: number, content: Content): ShadowNode => ({
  tag,
  REANIMATED_MAGIC_KEY: 1,
  [CONTENT]: content,
});

/**
 * Keeps the tag, so the copy counts as the same view. Without new props it shares the old object,
 * which tells `mount` that nothing changed. The children need an array of their own, because
 * `appendChild` would otherwise alter the tree that is already mounted.
 */
function clone({ tag, [CONTENT]: old }: ShadowNode, props?: Props, children?: ShadowNode[]) {
  return nodeOf(tag, {
    name: old.name,
    props: props ? { ...old.props, ...props } : old.props,
    children: children ?? [...old.children],
  });
}

export function fire(tag: number, name: string, payload: object = {}) {
  if (!fibers.has(tag)) return;
  // React asks for the priority while it handles the event, so it is set before the dispatch and
  // put back afterwards.
  priority = name === 'topLayout' ? DEFAULT_PRIORITY : DISCRETE_PRIORITY;
  dispatchEvent(fibers.get(tag), name, { target: tag, ...payload });
  priority = DEFAULT_PRIORITY;
}

/**
 * Frames are stored before the layout events go out, so a handler that measures finds the new
 * numbers. The events are queued because this also runs inside React's commit, through `mount`.
 */
export function takeMoves(moves: Moves) {
  for (const [tag, layout] of moves) {
    frames.set(tag, layout);
    if (mounted.get(tag)?.node[CONTENT].props.onLayout)
      enqueue('fire', tag, 'topLayout', { layout });
  }
}

function presentScreen(tag: number) {
  startAnimation(() => {
    fire(tag, 'topWillAppear');
    fire(tag, 'topAppear');
  }, SCREEN_TRANSITION);
}

/**
 * Takes a whole new tree from React. The driver gets it as nested tags, such as `[3, [5], [7]]`
 * for view 3 with two children, along with the props that changed, and answers with the frames
 * that moved.
 */
function mount(roots: ShadowNode[]) {
  const before = mounted;
  // The new map has to be in place before `takeMoves` looks up `onLayout`; the old one serves the
  // comparison.
  mounted = new Map();
  const changed: Record<number, [string, Props]> = {};
  const treeOf = (tag: number, nodes: ShadowNode[]): Tree => [
    tag,
    ...nodes.map((node) => {
      const { name, props, children } = node[CONTENT];
      const old = before.get(node.tag)?.node[CONTENT];
      mounted.set(node.tag, { node, parent: tag });
      // Compares objects, not contents. A new view has no old props and is always sent, even with
      // `{}`.
      if (old?.props !== props) changed[node.tag] = [name, props];
      // Only a screen that wasn't in the last commit appears; one that is merely updated stays
      // silent.
      if (!old && name === 'RNSScreen') presentScreen(node.tag);
      return treeOf(node.tag, children);
    }),
  ];
  takeMoves(askDriver('mount', treeOf(ROOT_TAG, roots), changed, workSinceLaunch()));
}

/** React's own record of the outermost view. */
export const outermostFiber = () => fibers.get([...mounted.keys()][0] ?? ROOT_TAG);

/**
 * A view that the driver has not placed yet measures as zeros.
 */
const frameOf = (tag: number) => frames.get(tag) ?? { x: 0, y: 0, width: 0, height: 0 };
const numbersOf = ({ x, y, width, height }: Frame) => [x, y, width, height];

/**
 * Adds up the positions of all views around it: one at 10, 20 in a parent at 5, 100 on the page
 * lies at 15, 120. The size is its own. The walk ends at the root, which isn't in `mounted`.
 */
function onPage(tag: number): Frame {
  const parent = mounted.get(tag)?.parent;
  const { x, y } = parent ? onPage(parent) : { x: 0, y: 0 };
  const own = frameOf(tag);
  return { ...own, x: x + own.x, y: y + own.y };
}

const measures = {
  // React Native expects six numbers: the frame within the parent, then the position on the page.
  measure: ({ tag }: Tagged, done: Measured) =>
    done(...numbersOf(frameOf(tag)), onPage(tag).x, onPage(tag).y),
  measureInWindow: ({ tag }: Tagged, done: Measured) => done(...numbersOf(onPage(tag))),
  // Both positions are taken on the page, so the two views needn't be parent and child.
  measureLayout(node: Tagged, other: Tagged, _failed: unknown, done: Measured) {
    const [own, base] = [onPage(node.tag), onPage(other.tag)];
    done(own.x - base.x, own.y - base.y, own.width, own.height);
  },
  getBoundingClientRect: ({ tag }: Tagged) => numbersOf(onPage(tag)),
  setNativeProps: nothing,
  compareDocumentPosition: () => 0,
};

export const domModule = {
  ...measures,
  linkRootNode: (tag: number) => ({ tag }),
  isConnected: ({ tag }: Tagged) => mounted.has(tag),
  getParentNode: ({ tag }: Tagged) => fibers.get(mounted.get(tag)?.parent ?? ROOT_TAG),
  // A view that isn't mounted has no children.
  getChildNodes: ({ tag }: Tagged) =>
    mounted.get(tag)?.node[CONTENT].children.map((child) => fibers.get(child.tag)) ?? [],
};

export const nativeFabricUIManager = {
  ...measures,
  // Props are never null from here on, which `mount` needs to tell a new view from an unchanged
  // one.
  createNode(tag: number, name: string, _root: number, props: Props | null, fiber: unknown) {
    fibers.set(tag, fiber);
    return nodeOf(tag, { name, props: props ?? {}, children: [] });
  },
  // The empty list isn't nullish, so `clone` drops the old children and React appends the new
  // ones.
  cloneNodeWithNewChildren: (node: ShadowNode) => clone(node, undefined, []),
  cloneNodeWithNewProps: (node: ShadowNode, props: Props) => clone(node, props),
  cloneNodeWithNewChildrenAndProps: (node: ShadowNode, props: Props) => clone(node, props, []),
  createChildSet: () => [],
  appendChild: (parent: ShadowNode, child: ShadowNode) => void parent[CONTENT].children.push(child),
  appendChildToSet: (set: ShadowNode[], child: ShadowNode) => void set.push(child),
  completeRoot: (_root: number, roots: ShadowNode[]) => mount(roots),
  // React registers its handler here, and `fire` depends on it.
  registerEventHandler(handler: typeof dispatchEvent) {
    dispatchEvent = handler;
  },
  findShadowNodeByTag_DEPRECATED: (tag: number) => mounted.get(tag)?.node,
  dispatchCommand: ({ tag }: Tagged, name: string, args: unknown[]) =>
    tellDriver('command', tag, name, args),
  setIsJSResponder: ({ tag }: Tagged) => noteCall('setIsJSResponder', tag),
  sendAccessibilityEvent: nothing,
  configureNextLayoutAnimation: nothing,
  unstable_DefaultEventPriority: DEFAULT_PRIORITY,
  unstable_DiscreteEventPriority: DISCRETE_PRIORITY,
  unstable_ContinuousEventPriority: 2,
  unstable_IdleEventPriority: 3,
  // Outside of `fire` this is the default priority.
  unstable_getCurrentEventPriority: () => priority,
};
