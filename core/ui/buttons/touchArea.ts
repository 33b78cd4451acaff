/** The points that a control needs each way. */
export const FINGER = 44;

/** How far the touch area must reach past a control of this size for a finger to hit it. */
export function touchSlop(width: number, height = width) {
  const horizontal = Math.max(0, (FINGER - width) / 2);
  const vertical = Math.max(0, (FINGER - height) / 2);
  return { left: horizontal, right: horizontal, top: vertical, bottom: vertical };
}
