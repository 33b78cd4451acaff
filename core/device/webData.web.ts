/** A browser keeps other sites' data away from a page. */
export function clearWebData() {}
