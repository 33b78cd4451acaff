/**
 * In a browser the navigator takes a covered screen out of the layout: its lists then measure rows
 * without height, and lose the reader's place. No option of the navigator reaches that view.
 */
export function keepCoveredScreensLaidOut() {
  const style = document.createElement('style');
  style.textContent = `#root div[aria-hidden="true"][style*="display: none"] {
    display: flex !important;
    visibility: hidden;
  }`;
  document.head.append(style);
}
