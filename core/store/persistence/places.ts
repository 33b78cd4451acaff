import type { Id } from './layout';

/**
 * A number for each id of a list, rising along the list: it is saved with the id's record.
 *
 *   the list      its places                   what is written
 *   9, 8, 7       9: 0    8: 1    7: 2
 *   10, 9, 8, 7   10: -1  9: 0    8: 1  7: 2   the record of 10
 *   10, 9, 7, 8   10: -1  9: 0    7: 2  8: 3   the record of 8
 */
export type Places = Map<Id, number>;

/**
 * Fits the places to a changed list, and returns the ids whose place is another one now. An id that
 * comes in at either end, or leaves, moves no other.
 */
export function updatePlaces(places: Places, order: readonly Id[]): Id[] {
  const moved: Id[] = [];
  let below = Number.NEGATIVE_INFINITY;
  for (let at = 0; at < order.length; at += 1) {
    const place = places.get(order[at] as Id);
    if (place !== undefined && place > below) {
      below = place;
      continue;
    }
    const end = findPlaced(places, order, at, below);
    const above = places.get(order[end] as Id) ?? Number.POSITIVE_INFINITY;
    const run = order.slice(at, end);
    const free = placesBetween(below, above, run.length);
    if (!free) return renumber(places, order);
    run.forEach((id, index) => {
      places.set(id, free[index] as number);
    });
    moved.push(...run);
    below = free.at(-1) as number;
    at = end - 1;
  }
  if (places.size > order.length) moved.push(...dropMissing(places, order));
  return moved;
}

/** The position of the next id that can keep its place. */
function findPlaced(places: Places, order: readonly Id[], from: number, below: number): number {
  let at = from;
  while (at < order.length && !((places.get(order[at] as Id) ?? below) > below)) at += 1;
  return at;
}

function placesBetween(below: number, above: number, count: number): number[] | null {
  const isLast = above === Number.POSITIVE_INFINITY;
  const step = isLast || below === Number.NEGATIVE_INFINITY ? 1 : (above - below) / (count + 1);
  const first = below === Number.NEGATIVE_INFINITY ? (isLast ? 0 : above - count) : below + step;
  const free = Array.from({ length: count }, (_, index) => first + index * step);
  const isRising = [below, ...free, above].every(
    (place, at, all) => !at || place > (all[at - 1] ?? place),
  );
  return isRising ? free : null;
}

function renumber(places: Places, order: readonly Id[]): Id[] {
  const left = dropMissing(places, order);
  order.forEach((id, at) => {
    places.set(id, at);
  });
  return [...order, ...left];
}

function dropMissing(places: Places, order: readonly Id[]): Id[] {
  const listed = new Set(order);
  const missing = [...places.keys()].filter((id) => !listed.has(id));
  for (const id of missing) places.delete(id);
  return missing;
}
