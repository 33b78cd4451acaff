/** An entry of a selection list. */
export type SelectorItem = {
  key: string | number;
  value: string | number;
  meta?: Record<string, unknown>;
};

export const SelectorType = {
  LIST: 'list',
  LIST_SUGGEST: 'list-suggest',
  MULTISELECT: 'multiselect',
  SELECT: 'select',
  SEARCH_MULTISELECT: 'search_multiselect',
  SEARCH_SELECT: 'search_select',
} as const;
export type SelectorType = (typeof SelectorType)[keyof typeof SelectorType];

export type SelectorProperties = {
  /** Typed text may become an entry. */
  canCreate: boolean;
  /** Typing filters the offered entries. */
  hasSuggestions: boolean;
  /** Picking an entry ends the choice. */
  isSingleChoice: boolean;
};

const CREATING: string[] = [SelectorType.LIST, SelectorType.LIST_SUGGEST];
const SUGGESTING: string[] = [
  SelectorType.LIST_SUGGEST,
  SelectorType.MULTISELECT,
  SelectorType.SELECT,
];
const SINGLE: string[] = [SelectorType.SELECT, SelectorType.SEARCH_SELECT];

export function getSelectorProperties(type: string): SelectorProperties {
  return {
    canCreate: CREATING.includes(type),
    hasSuggestions: SUGGESTING.includes(type),
    isSingleChoice: SINGLE.includes(type),
  };
}

const isAmong = (items: SelectorItem[], { key }: SelectorItem) =>
  items.some((item) => item.key === key);

export function withoutItems(items: SelectorItem[], dropped: SelectorItem[]): SelectorItem[] {
  return items.filter((item) => !isAmong(dropped, item));
}

export function withItem(items: SelectorItem[], item: SelectorItem): SelectorItem[] {
  return isAmong(items, item) ? items : [...items, item];
}

/** The entries that hold the query, which is given in lower case; without one, those not selected. */
export function filterSearch(
  query: string,
  items: SelectorItem[],
  selected: SelectorItem[] = [],
): SelectorItem[] {
  if (!query) return withoutItems(items, selected);
  return items.filter(({ value }) => String(value).toLowerCase().includes(query));
}
