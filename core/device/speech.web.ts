/** A browser reads out by itself what appears in the views that `spoken` marks. */
export function say(_line: string, _isUrgent: boolean) {}

/** What a view is given whose text is said when it appears. */
export const spoken = (isUrgent: boolean) =>
  isUrgent ? ({ role: 'alert' } as const) : ({ 'aria-live': 'polite' } as const);
