/**
 * What is wrong on the screen for a finger, a screen reader or a reader. It runs in the page, so it
 * holds all that it needs.
 */
export function findFlaws(): string[] {
  const TOUCH = 44;
  const ROLES = 'button link tab checkbox radio switch slider menuitem'.split(' ');
  const CONTROLS = `${ROLES.map((role) => `[role=${role}]`)},a,button,input,textarea,[tabindex="0"]`;
  const RAW_TEXT = /__[\w.-]+__|{{|\bundefined\b|\bNaN\b|\[object |Invalid Date/;

  type Sides = { top?: number; bottom?: number; left?: number; right?: number };
  type Fiber = { type: unknown; return?: Fiber; memoizedProps?: { hitSlop?: number | Sides } };

  /** A browser ignores `hitSlop`: it is read from the components that drew this very element. */
  function slopOf(element: Element): Sides {
    const key = Object.keys(element).find((name) => name.startsWith('__reactFiber')) ?? '';
    let fiber = (Reflect.get(element, key) as Fiber | undefined)?.return;
    for (; fiber && typeof fiber.type !== 'string'; fiber = fiber.return) {
      const slop = fiber.memoizedProps?.hitSlop;
      if (typeof slop === 'number') return { top: slop, bottom: slop, left: slop, right: slop };
      if (slop) return slop;
    }
    return {};
  }

  /** As on a phone, the slop ends where a view around the control clips what it holds. */
  function reach(control: Element, axis: 'x' | 'y') {
    const [from, to, scrolled, length] =
      axis === 'x'
        ? (['left', 'right', 'scrollLeft', 'scrollWidth'] as const)
        : (['top', 'bottom', 'scrollTop', 'scrollHeight'] as const);
    const box = control.getBoundingClientRect();
    let { [from]: before = 0, [to]: after = 0 } = slopOf(control);
    for (let view = control.parentElement; view; view = view.parentElement) {
      const overflow = getComputedStyle(view).getPropertyValue(`overflow-${axis}`);
      if (overflow === 'visible') continue;
      const frame = view.getBoundingClientRect();
      const scrolls = overflow !== 'hidden';
      const start = frame[from] - (scrolls ? view[scrolled] : 0);
      const end = scrolls ? start + view[length] : frame[to];
      // A turned list has its scrolled part on the other side.
      if (box[from] >= start - 1) before = Math.min(before, box[from] - start);
      if (box[to] <= end + 1) after = Math.min(after, end - box[to]);
      if (scrolls) break;
    }
    return Math.round(box[to] - box[from] + before + after);
  }

  const isShown = (element: Element) =>
    element.checkVisibility({ visibilityProperty: true }) &&
    element.getBoundingClientRect().height > 0 &&
    !element.closest('[aria-hidden="true"], [inert]');

  /** Glyphs of the icon font are no words. */
  const nameOf = (control: Element) =>
    (
      control.getAttribute('aria-label') ||
      control.getAttribute('placeholder') ||
      (control.textContent ?? '').replace(/\p{Private_Use}/gu, '') ||
      control.querySelector('[aria-label]')?.getAttribute('aria-label') ||
      ''
    ).trim();

  const isInRunningText = (control: Element) => getComputedStyle(control).display === 'inline';

  const flaws: string[] = [];
  for (const control of document.querySelectorAll(CONTROLS)) {
    if (!isShown(control)) continue;
    const name = nameOf(control);
    if (!name)
      flaws.push(`no name: ${control.outerHTML.replace(/ class=".*?"/g, '').slice(0, 120)}`);
    if (RAW_TEXT.test(name)) flaws.push(`raw name: ${name}`);
    const [width, height] = [reach(control, 'x'), reach(control, 'y')];
    if (Math.min(width, height) < TOUCH && !isInRunningText(control)) {
      flaws.push(`${width} x ${height} to touch: ${name.slice(0, 50)}`);
    }
  }
  const rawTexts = document.body.textContent.match(
    new RegExp(`.{0,15}(${RAW_TEXT.source}).{0,15}`, 'g'),
  );
  return [...new Set([...flaws, ...(rawTexts ?? []).map((text) => `raw text: ${text}`)])];
}
