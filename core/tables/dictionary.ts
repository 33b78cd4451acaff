/**
 * An object for keys that somebody else chose, with the members of these objects. It inherits
 * nothing, so "constructor" isn't found in it and "__proto__" is a key like any other. A spread
 * would make a plain object of it again: it is copied with this function too.
 */
export function dictionary<Value>(
  ...members: (Record<string, Value> | undefined)[]
): Record<string, Value> {
  return Object.assign(Object.create(null), ...members);
}
