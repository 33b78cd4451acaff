/** A browser has its own. */
export function provideDom() {}
