/**
 * Supplies the sample handler, text and pictures shared by the gallery's sections.
 */
export const nothing = () => undefined;

export const LONG_TEXT =
  'In dieser Sphäre tauschen wir uns über die Weiterbildung aus: Termine, Unterlagen und offene Fragen. Wer neu ist, stellt sich bitte kurz vor. Fahrgemeinschaften zu den Treffen werden ebenfalls hier vereinbart.';

/**
 * Encoding is required because a raw # would start a URL fragment and cut the picture off;
 * '#267ff1' becomes '%23267ff1'.
 */
function picture(color: string, letter: string) {
  return `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="90" height="90"><rect width="90" height="90" fill="${color}"/><text x="45" y="60" font-size="44" font-family="sans-serif" text-anchor="middle" fill="white">${letter}</text></svg>`,
  )}`;
}

export const ANNA = picture('#267ff1', 'A');
export const BEN = picture('#5bb75b', 'B');
export const CARL = picture('#f2840b', 'C');
