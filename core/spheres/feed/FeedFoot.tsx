import { StyleSheet, View } from 'react-native';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { EmptyComponent } from '../../ui/EmptyComponent';
import type { Sight } from './sight';
import { usePaging } from './usePaging';

type Props = { externalId: string; trunes: number[]; sight: Sight; isRefreshing: boolean };

/** Loads older posts, and says under the last one that they come, why they don't, or that there are none. */
export function FeedFoot({ externalId, trunes, sight, isRefreshing }: Props) {
  const { t } = useTranslationContext();
  const { isWaiting, hasEnded, failure, loadMore } = usePaging(externalId, trunes, sight);
  const isEmpty = trunes.length === 0;
  return (
    <View style={isEmpty ? styles.alone : styles.foot}>
      <EmptyComponent
        message={t('spherePage-begin-discussion-flow')}
        icon={isEmpty ? 'post' : undefined}
        loaderSize="small"
        isLoading={isWaiting && !isRefreshing}
        isDisplaying={hasEnded}
        failure={hasEnded && !isEmpty ? undefined : failure}
        onRetry={loadMore}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  foot: { minHeight: 72, paddingBottom: 12 },
  alone: { paddingTop: 30 },
});
