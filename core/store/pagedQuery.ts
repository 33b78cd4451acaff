import { QueryClient, useInfiniteQuery } from '@tanstack/react-query';
import { type StoredError, toStoredError } from '../api/errors';
import { closeWithSession } from '../session/sessionClosers';
import { appendNew } from '../tables/entityTable';
import { useNetworkStatus } from './reachability';

const FRESH_MS = 60_000;
const OFFLINE: StoredError = { name: 'NetworkError', message: 'no-connexion' };

// The hook below knows better than the library whether the platform can be reached.
const cache = new QueryClient({
  defaultOptions: { queries: { staleTime: FRESH_MS, retry: false, networkMode: 'always' } },
});

closeWithSession(() => cache.clear());

/** `next` is where the page after it begins; the last has none. */
export type QueryPage<Row, Position> = { rows: Row[]; next?: Position; total?: number };

type PagedQuery<Row, Position> = {
  /** Everything that the answer depends on. */
  key: unknown[];
  /** The first page is asked for without a position. */
  fetchPage: (
    position: Position | undefined,
    signal: AbortSignal,
  ) => Promise<QueryPage<Row, Position>>;
  keyOf: (row: Row) => unknown;
  enabled?: boolean;
};

/**
 * Answers that are kept for a minute, outside the store, and no longer than the session. A request
 * whose key nobody shows any more is cancelled; what failed is asked again when the network returns.
 */
export function usePagedQuery<Row, Position>({
  key,
  fetchPage,
  keyOf,
  enabled = true,
}: PagedQuery<Row, Position>) {
  const { isInternetReachable } = useNetworkStatus();
  const join = (pages: QueryPage<Row, Position>[]) =>
    pages.reduce<Row[]>((rows, page) => appendNew(rows, page.rows, keyOf), []);

  const { data, error, isFetching, hasNextPage, fetchNextPage, refetch } = useInfiniteQuery(
    {
      queryKey: key,
      queryFn: ({ pageParam, signal }) => fetchPage(pageParam as Position | undefined, signal),
      initialPageParam: undefined as Position | undefined,
      getNextPageParam: (last, pages, position) => {
        const hasNewRows = join(pages).length > join(pages.slice(0, -1)).length;
        return hasNewRows && last.next !== position ? last.next : undefined;
      },
      enabled: enabled && isInternetReachable,
    },
    cache,
  );

  const pages = enabled ? data?.pages : undefined;
  const failure = error ? toStoredError(error) : isInternetReachable || data ? undefined : OFFLINE;
  return {
    rows: pages ? join(pages) : [],
    /** As the first page says. */
    total: pages?.[0]?.total ?? 0,
    isFetching,
    /** There has been an answer: no rows now mean that nothing was found. */
    isDone: pages !== undefined,
    failure: enabled && !isFetching ? failure : undefined,
    hasNextPage: enabled && hasNextPage,
    fetchNextPage: () => {
      if (enabled && hasNextPage) fetchNextPage({ cancelRefetch: false });
    },
    retry: () => void refetch(),
  };
}
