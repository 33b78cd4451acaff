import type { Frame, Props } from '../protocol.ts';

/** The props that the driver reads; styles lie flat among them. */
export type ViewProps = Props & {
  text?: string;
  placeholder?: string;
  testID?: string;
  role?: string;
  accessibilityRole?: string;
  accessible?: boolean;
  accessibilityLabel?: string;
  accessibilityElementsHidden?: boolean;
  importantForAccessibility?: string;
  accessibilityState?: { disabled?: boolean; busy?: boolean };
  stackPresentation?: string;
  fontSize?: number;
  lineHeight?: number;
  numberOfLines?: number;
};

/** A native view. */
export type View = {
  tag: number;
  name: string;
  props: ViewProps;
  parent?: View;
  children: View[];
  /** How much the app had worked before the view came. */
  work: number;
  frame?: Frame;
  /** The style that an animation has given it. */
  animated?: Props;
};

export const isText = ({ name }: View) => name === 'RCTText' || name === 'RCTSelectableText';
export const isRawText = ({ name }: View) => name === 'RCTRawText';
export const isField = ({ name }: View) => name.includes('TextInput');

const isList = ({ name }: View) => name.endsWith('ScrollView');
/** A gesture's detector only looks on. */
const takesFinger = (view: View) =>
  !!view.props.onStartShouldSetResponder && !isList(view) && !view.name.endsWith('Detector');

/** Neither phone scrolls a list that lies within the view that takes the finger. */
export function isHeldStill(view: View, isInList = false): boolean {
  if (takesFinger(view)) return isInList;
  const isInOne = isInList || (isList(view) && view.props.scrollEnabled !== false);
  return !!view.parent && isHeldStill(view.parent, isInOne);
}

const isInTabBar = ({ parent }: View): boolean =>
  !!parent && (parent.props.role === 'tablist' || isInTabBar(parent));

/** On a phone, the tabs at the bottom call themselves buttons. */
export function roleOf(view: View) {
  const role = view.props.role ?? view.props.accessibilityRole;
  return role === 'button' && isInTabBar(view) ? 'tab' : role;
}

export const textOf = (view: View): string =>
  isRawText(view) ? (view.props.text ?? '') : view.children.map(textOf).join('');

export const withDescendants = (view: View): View[] => [
  view,
  ...view.children.flatMap(withDescendants),
];

/** Screens under an opaque one, and tabs that aren't chosen, are out of reach. */
export function childrenWithinReach({ name, children }: View): View[] {
  const isOpaque = (screen: View) => !/transparent/i.test(screen.props.stackPresentation ?? '');
  const lowest = name === 'RNSScreenStack' ? Math.max(children.findLastIndex(isOpaque), 0) : 0;
  return children.slice(lowest).filter(isInUse);
}

const isInUse = ({ name, props }: View) =>
  props.display !== 'none' && !(name.endsWith('Screen') && props.activityState === 0);

export const withinReach = (view: View): View[] => [
  view,
  ...childrenWithinReach(view).flatMap(withinReach),
];
