/*
 * Turns the state of a search into either a placeholder or a scrolling list of results. With no
 * rows to show, the placeholder covers loading, failure, an empty answer and a search not yet
 * begun. With rows, the list asks for further pages as its end is reached, and a failure appears
 * below the rows already found.
 */
import { FlashList } from '@shopify/flash-list';
import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { COLOR_GREY_SEPARATOR } from '../../theme/theme';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { RecordBoundary } from '../../ui/RecordBoundary';
import type { UnifiedSearchState } from '../useUnifiedSearch';
import { type SearchContext, UnifiedSearchListItem } from './UnifiedSearchListItem';

type Props = SearchContext & { search: UnifiedSearchState };

export function UnifiedSearchList({ search, scope, orgId, sphereId }: Props) {
  const { t } = useTranslationContext();
  const { data, isFetching, isDebouncing, isDone, failure, hasNextPage, fetchNextPage, retry } =
    search;
  // Rows without meta can't be drawn, so they go before the test for emptiness; a search that
  // returned only such rows counts as empty.
  const results = data.filter(({ meta }) => meta);

  if (results.length === 0) {
    // While typing is still being debounced, a finished search belongs to the earlier text, so the
    // "no result" message waits.
    const isNothingFound = isDone && !isDebouncing;
    return (
      <EmptyComponent
        isLoading={isFetching}
        failure={failure}
        onRetry={retry}
        icon={isNothingFound ? 'dislike' : 'search'}
        message={t(isNothingFound ? 'common-search-no-result' : 'common-search-start-typing')}
      />
    );
  }
  // Reaching the end does nothing during a fetch, so one page isn't asked for twice. After a
  // failure, the footer asks for the next page if there is one and otherwise retries the search.
  // Item types let FlashList recycle a row for another of the same kind. Handled taps let a press
  // on a result work at once while the keyboard is open.
  return (
    <FlashList
      testID="search results"
      data={results}
      keyExtractor={({ key }) => key}
      getItemType={({ meta }) => meta?.type}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      onEndReached={isFetching ? undefined : fetchNextPage}
      ItemSeparatorComponent={Line}
      ListFooterComponent={
        failure && (
          <EmptyComponent failure={failure} onRetry={hasNextPage ? fetchNextPage : retry} />
        )
      }
      renderItem={({ item: { key, value, meta } }) => (
        <View testID={`result ${key}`}>
          {meta && (
            <RecordBoundary record={[value, meta]}>
              <UnifiedSearchListItem
                title={value}
                meta={meta}
                scope={scope}
                orgId={orgId}
                sphereId={sphereId}
              />
            </RecordBoundary>
          )}
        </View>
      )}
    />
  );
}

/**
 * Defined outside the list component to keep one identity; a function made on each render would be
 * a new component type and remount every separator.
 */
const Line = () => <View style={styles.line} />;

const styles = StyleSheet.create({
  line: { height: 1, marginLeft: 70, backgroundColor: COLOR_GREY_SEPARATOR },
});
