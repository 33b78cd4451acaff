import type { BidEntity } from '../../tables/bids';

export type FilteredTags = { type: string; categories: string[]; subcategories: string[] };

export function filterTags(tags?: BidEntity['tags']): FilteredTags {
  const at = (depth: number) =>
    (tags ?? []).filter((tag) => tag.depth === depth).map(({ tag }) => tag);
  return { type: at(1).at(-1) ?? '', categories: at(2), subcategories: at(3) };
}
