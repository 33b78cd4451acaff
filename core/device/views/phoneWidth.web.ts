const WIDEST_PHONE = 480;

/** On a wide window the app stands in the middle, and takes its own width for the window's. */
export function keepPhoneWidth() {
  Object.assign(document.body.style, { maxWidth: `${WIDEST_PHONE}px`, margin: '0 auto' });
  document.documentElement.style.background = '#3c4043';
  const viewport = globalThis.visualViewport;
  if (!viewport) return;
  Object.defineProperty(viewport, 'width', {
    get: () => Math.min(document.documentElement.clientWidth, WIDEST_PHONE) / viewport.scale,
  });
  viewport.dispatchEvent(new Event('resize'));
}
