/*
 * Lists people with pull-to-refresh and loading at the end of the list. The load named by the
 * caller tells whether a request is running or has failed, and this decides between placeholder,
 * spinner and failure notice. Where the people may not be listed, a message takes the place of the
 * whole list.
 */
import { FlashList } from '@shopify/flash-list';
import type { ReactElement } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { RefreshControl } from '../../device/views/RefreshControl';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useLoad } from '../../store/useLoad';
import { COLOR_GREY_NIGHT, SPACING_M } from '../../theme/theme';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { RecordBoundary } from '../../ui/RecordBoundary';

type Props<Person> = {
  data: readonly Person[];
  renderItem: (row: { item: Person }) => ReactElement;
  /** The name of the load that fills the list. */
  load: string;
  emptyMessage?: string;
  /**
   * True while a pull is being served. The refresh control shows the progress then, so placeholder
   * and footer stay away.
   */
  isRefresh?: boolean;
  /** False where the people may not be listed. */
  showListMembers?: boolean;
  onRefresh: () => void;
  /** Asks again for what was refused or lost. */
  onRetry?: () => void;
  onEndReached?: () => void;
};

export function UserList<Person extends { login: string }>({
  data,
  renderItem,
  load,
  emptyMessage,
  isRefresh = false,
  showListMembers = true,
  onRefresh,
  onRetry = onRefresh,
  onEndReached,
}: Props<Person>) {
  const { t } = useTranslationContext();
  const { isRunning, failure } = useLoad(load);
  // The message waits for the load to end; until then the usual list stands here.
  if (!showListMembers && !isRunning) {
    return <EmptyComponent message={t('membersList-not-available')} />;
  }

  const isEmpty = data.length === 0;
  const stand = <EmptyComponent load={load} message={emptyMessage} onRetry={onRetry} />;
  const spinner = <ActivityIndicator color={COLOR_GREY_NIGHT} style={styles.spinner} />;
  // Logins are the keys, so a person may occur only once in `data`. The end handler is taken away
  // while a load runs, which keeps one page from being asked for twice. The footer follows a fixed
  // order: nothing for an empty or refreshing list, the spinner during a load, then the notice
  // after a failure.
  return (
    <FlashList
      testID="people"
      data={data}
      keyExtractor={({ login }) => login}
      renderItem={(row) => <RecordBoundary record={row.item}>{renderItem(row)}</RecordBoundary>}
      refreshControl={
        <RefreshControl refreshing={isRefresh} onRefresh={onRefresh} color={COLOR_GREY_NIGHT} />
      }
      onEndReached={isRunning ? undefined : onEndReached}
      onEndReachedThreshold={0.8}
      contentContainerStyle={isEmpty ? styles.empty : undefined}
      ListEmptyComponent={isRefresh ? null : stand}
      ListFooterComponent={isEmpty || isRefresh ? null : isRunning ? spinner : failure && stand}
    />
  );
}

/**
 * Growing to the full height gives the placeholder the whole list area.
 */
const styles = StyleSheet.create({
  empty: { flexGrow: 1 },
  spinner: { padding: SPACING_M },
});
