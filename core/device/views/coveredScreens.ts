/** On a phone a screen under another one keeps its layout by itself. */
export function keepCoveredScreensLaidOut() {}
