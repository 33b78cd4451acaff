import { useState } from 'react';
import { useAppDispatch } from '../store/hooks';
import { usePagedQuery } from '../store/pagedQuery';
import { useDebounce } from '../ui/hooks/useDebounce';
import type { SearchFilters } from './endpoints';
import type { SearchFunction } from './requests';
import type { SearchItem } from './searchResults';

const PAUSE_MS = 300;

const keyOf = ({ key }: SearchItem) => key;

/** The text to search for: what was typed until the last pause, and nothing as soon as it is blank. */
function useSettledText(typed: string) {
  const { isDebouncing } = useDebounce(typed, PAUSE_MS);
  const [settled, setSettled] = useState('');
  const waiting = isDebouncing ? settled : typed;
  const text = typed.trim() ? waiting : '';
  if (text !== settled) setSettled(text);
  return { text, isDebouncing };
}

/** Without `minQueryLength` even the empty text is searched. */
type Options = { minQueryLength?: number; filters?: SearchFilters };

/** A screen's search text, and what the platform finds for it, page by page. */
export function useUnifiedSearch(url: string, search: SearchFunction, options: Options = {}) {
  const { minQueryLength = 0, filters } = options;
  const dispatch = useAppDispatch();
  const [searchQuery, setSearchQuery] = useState('');
  const { text, isDebouncing } = useSettledText(searchQuery);
  const query = text.trim();
  const { rows, total, ...paging } = usePagedQuery<SearchItem, number>({
    key: [url, query, filters],
    fetchPage: (page, signal) => dispatch(search({ url, query, page, filters }, signal)),
    keyOf,
    enabled: text.length >= minQueryLength,
  });
  return {
    searchQuery,
    setSearchQuery,
    isDebouncing,
    /** A list takes it as its key, so that other results are shown from their top. */
    resultsKey: `${url} ${query}`,
    data: rows,
    totalCount: total,
    ...paging,
  };
}

export type UnifiedSearchState = ReturnType<typeof useUnifiedSearch>;
