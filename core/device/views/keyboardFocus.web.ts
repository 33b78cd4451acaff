import type { ViewInstance } from 'react-native';

const REACHABLE = 'a[href], button, input, textarea, select, iframe, [tabindex="0"]';

/** Keeps the Tab key inside the frame, and gives the focus back to where it was. */
export function holdFocus(view: ViewInstance | null): () => void {
  const frame = view as unknown as HTMLElement | null;
  if (!frame) return () => {};
  const opener = document.activeElement;
  if (!frame.contains(opener)) frame.focus({ preventScroll: true });

  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'Tab') return;
    const controls = [...frame.querySelectorAll<HTMLElement>(REACHABLE)].filter(
      (control) => control.tabIndex >= 0 && control.getClientRects().length > 0,
    );
    const edge = event.shiftKey ? controls[0] : controls.at(-1);
    const isAtEdge = document.activeElement === edge;
    // On the frame or its backdrop, after a press there.
    const isOnNone = event.shiftKey && !controls.includes(document.activeElement as HTMLElement);
    if (edge && !isAtEdge && !isOnNone) return;
    event.preventDefault();
    (event.shiftKey ? controls.at(-1) : controls[0])?.focus();
  };
  frame.addEventListener('keydown', onKeyDown);
  return () => {
    frame.removeEventListener('keydown', onKeyDown);
    // A list may have put its row elsewhere by now: the reader stays where they are.
    if (opener instanceof HTMLElement && !frame.contains(opener)) {
      opener.focus({ preventScroll: true });
    }
  };
}

/** What a view is given while its content is out of sight: neither readers nor the Tab key enter. */
export const outOfReach = (isHidden: boolean) => ({ inert: isHidden });

/** A hidden tab keeps its layout and its place in the lists, and takes no focus. */
export const hiddenScene = { visibility: 'hidden' };
/** What a view is given whose presses leave the focus in the field beside it. */
export const keepsFocus = { onMouseDown: (event: Event) => event.preventDefault() };
