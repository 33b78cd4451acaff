import type { System } from '../protocol.ts';
import { childrenWithinReach, isText, textOf, type View } from './views.ts';

const isHidden = (os: System, { props }: View) =>
  os === 'ios'
    ? !!props.accessibilityElementsHidden
    : props.importantForAccessibility === 'no-hide-descendants';

const isStop = (os: System, view: View) =>
  !!view.props.accessible ||
  // TalkBack also stops at plain texts and names; on an iPhone, only what calls itself accessible speaks.
  (os === 'android' && (isText(view) || !!view.props.accessibilityLabel));

function nameOf(os: System, view: View): string {
  if (isHidden(os, view)) return '';
  const own = view.props.accessibilityLabel ?? (isText(view) ? textOf(view) : undefined);
  const ofChildren = () => view.children.map((child) => nameOf(os, child)).filter(Boolean);
  return own ?? ofChildren().join(', ');
}

/** What a screen reader says from the top of a view to its end: one line for each stop, with role and states. */
export function readAloud(os: System, view: View): string[] {
  if (isHidden(os, view)) return [];
  if (!isStop(os, view)) return childrenWithinReach(view).flatMap((child) => readAloud(os, child));
  const { role, accessibilityRole, accessibilityState = {} } = view.props;
  const states = Object.entries(accessibilityState).flatMap(([name, value]) => (value ? name : []));
  return [[nameOf(os, view), role ?? accessibilityRole, ...states].filter(Boolean).join(', ')];
}
