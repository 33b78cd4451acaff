/*
 * Keeps the driver's copy of the app's view tree. `mount` and `animate` update it and answer with
 * the frames that moved, while the getters let the user, the finger and the listener look at it.
 * Both also raise `changes`, by which others tell whether the screen is still being drawn.
 */
import { type Complaint, type DriverAnswers, ROOT_TAG, type Tree, WINDOW } from '../protocol.ts';
import { invalidate, layOut } from './layout.ts';
import {
  isHeldStill,
  isRawText,
  isText,
  textOf,
  type View,
  withDescendants,
  withinReach,
} from './views.ts';

const MOVES_NOTHING = /^(opacity|transform|.*[cC]olor)$/;

export type Screen = ReturnType<typeof createScreen>;

/** The views that the app has mounted. */
export function createScreen(complain: (complaint: Complaint) => void) {
  const { width, height } = WINDOW;
  const root: View = {
    tag: ROOT_TAG,
    name: 'Root',
    props: { width, height },
    children: [],
    work: 0,
  };
  const views = new Map([[ROOT_TAG, root]]);
  let changes = 0;

  // The tree holds tags alone, as in `[1, [2], [3]]`; names and props come in `changed`, for the
  // views that have new ones. A view keeps its object from one mount to the next, and with it its
  // frame and animated style.
  const mount: DriverAnswers['mount'] = (tree, changed, work) => {
    function link([tag, ...children]: Tree, parent?: View): View {
      const view = views.get(tag) ?? { tag, name: '', props: {}, children: [], work };
      views.set(tag, view);
      view.parent = parent;
      if (changed[tag]) {
        [view.name, view.props] = changed[tag];
        invalidate(view);
        if (isRawText(view) && !parent?.name.includes('Text')) {
          complain({ kind: 'text outside <Text>', text: textOf(view) });
        }
        // Complaints are raised only when the text itself is new or changed, not on each mount.
        if (isRawText(view) && isHeldStill(view)) {
          complain({ kind: 'text in a list that no finger scrolls', text: textOf(view) });
        }
      }
      view.children = children.map((child) => link(child, view));
      return view;
    }
    link(tree);
    changes += 1;
    return layOut(root);
  };

  const animate: DriverAnswers['animate'] = (styles) => {
    let hasMoved = false;
    for (const [tag, style] of styles) {
      const view = views.get(tag);
      if (!view) continue;
      view.animated = { ...view.animated, ...style };
      // Colours, opacity and transforms leave frames as they are: `{ opacity: 0.5 }` costs no
      // layout, `{ height: 40 }` does.
      if (Object.keys(style).every((name) => MOVES_NOTHING.test(name))) continue;
      invalidate(view);
      hasMoved = true;
    }
    // Counts even if nothing moved, so that a fade also keeps the screen from being at rest.
    changes += 1;
    return hasMoved ? layOut(root) : [];
  };

  return {
    root,
    mount,
    animate,
    /** Grows with everything that is drawn. */
    changes: () => changes,
    view: (tag: number) => views.get(tag),
    all: () => withDescendants(root),
    shown: () => withinReach(root),
    texts: () => withinReach(root).filter(isText).map(textOf),
  };
}
