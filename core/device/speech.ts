import { AccessibilityInfo } from 'react-native';

let waiting: { lines: Set<string>; isUrgent: boolean } | undefined;

/** Has the screen reader say a line. Lines of one moment go together, as each would cut off the last. */
export function say(line: string, isUrgent: boolean) {
  if (!waiting) {
    waiting = { lines: new Set(), isUrgent };
    queueMicrotask(sayWaiting);
  }
  waiting.lines.add(line);
  waiting.isUrgent ||= isUrgent;
}

function sayWaiting() {
  if (!waiting) return;
  const { lines, isUrgent } = waiting;
  waiting = undefined;
  // An iPhone lets whatever takes the focus next break off all but a line of high priority.
  const options = isUrgent ? ({ priority: 'high' } as const) : {};
  AccessibilityInfo.announceForAccessibilityWithOptions([...lines].join('\n'), options);
}

/** What a view is given whose text is said when it appears. On a phone, `say` does it. */
export const spoken = (_isUrgent: boolean): { role?: 'alert'; 'aria-live'?: 'polite' } => ({});
