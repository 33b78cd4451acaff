import { isUnsent } from './unsentWrites';

/** A page of a post's comments, newest first, and how it was asked for. */
export type CommentsPlace = {
  ids: number[];
  lastPage: boolean;
  /** The comment that it continues; the newest page has none. */
  after?: number;
  /** The post's newest comment when the page was asked for: newer ones have come live since. */
  newestHeld?: number;
};

/** A post's comments, each once: the unsent ones as they stand, then the others, newest first. */
export function inOrder(ids: number[]): number[] {
  const once = [...new Set(ids)];
  const sent = once.filter((id) => !isUnsent(id)).sort((one, other) => other - one);
  return [...once.filter(isUnsent), ...sent];
}

/** Places a page in a post's list. A held comment that the page should have, and lacks, was deleted. */
export function mergeComments(
  list: number[],
  { ids, lastPage, after, newestHeld = Infinity }: CommentsPlace,
): number[] {
  const isNewer = (id: number) => (after ? id >= after : id > newestHeld);
  // Behind a newest page that meets none of the held comments, some may be missing.
  const keepsOlder = !lastPage && (!!after || ids.some((id) => list.includes(id)));
  const isOlder = (id: number) => keepsOlder && id < (ids.at(-1) ?? 0);
  return inOrder([...list.filter((id) => isUnsent(id) || isNewer(id) || isOlder(id)), ...ids]);
}
