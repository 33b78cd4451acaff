import { FlashList } from '@shopify/flash-list';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { RefreshControl } from '../../device/views/RefreshControl';
import { useAppDispatch, useAppSelector } from '../../store/hooks';
import { useLoad } from '../../store/useLoad';
import { type AnswerType, type EventAnswer, initialAnswers } from '../../tables/answers';
import { COLOR_BLACK_LIGHT, COLOR_GREY_NIGHT, SPACING_M, SPACING_XS } from '../../theme/theme';
import { EmptyComponent } from '../../ui/EmptyComponent';
import { useMount } from '../../ui/hooks/useMount';
import { KvIcon } from '../../ui/KvIcon';
import { KvText } from '../../ui/KvText';
import { PersonCard } from '../../ui/people/PersonCard';
import { RecordBoundary } from '../../ui/RecordBoundary';
import { answersLoad, listAnswers } from './requests';

/** An answer that a pull brings is to be seen at the top. */
const NO_KEEPING = { disabled: true };

/** Who gave one kind of answer, the newest first. */
export function AnswerViewers({ id, type }: { id: number; type: AnswerType }) {
  const dispatch = useAppDispatch();
  const { data, page, loadMore } = useAppSelector(({ answers }) => answers[id] ?? initialAnswers);
  const load = answersLoad(id, type);
  const { isDone } = useLoad(load);
  const [isRefreshing, setIsRefreshing] = useState(false);
  const rows = data.filter((row) => row.type === type).sort((a, b) => b.timestamp - a.timestamp);
  const hasMore = loadMore.includes(type);

  const loadNext = () => dispatch(listAnswers(id, type, hasMore ? page[type] + 1 : 1));
  const refresh = async () => {
    setIsRefreshing(true);
    await dispatch(listAnswers(id, type));
    setIsRefreshing(false);
  };
  useMount(() => {
    dispatch(listAnswers(id, type));
  });

  return (
    <FlashList
      data={rows}
      keyExtractor={({ person }) => person?.login ?? '0'}
      renderItem={({ item }) => (
        <RecordBoundary record={item}>
          <AnswerRow answer={item} />
        </RecordBoundary>
      )}
      refreshControl={
        <RefreshControl color={COLOR_GREY_NIGHT} refreshing={isRefreshing} onRefresh={refresh} />
      }
      maintainVisibleContentPosition={NO_KEEPING}
      onEndReached={isDone && hasMore ? loadNext : undefined}
      onEndReachedThreshold={0.8}
      ListFooterComponent={
        isDone || isRefreshing ? undefined : (
          <EmptyComponent load={load} loaderSize="small" onRetry={loadNext} />
        )
      }
      nestedScrollEnabled
    />
  );
}

function AnswerRow({ answer: { person, place } }: { answer: EventAnswer }) {
  if (!person) return null;
  return (
    <View style={styles.row}>
      <PersonCard
        avatar={person.avatar}
        fullName={person.complete_name}
        login={person.login}
        isOrgAdmin={person.org_admin}
        isSphereAdmin={person.sphere_admin}
      />
      {!!place && (
        <>
          <KvText style={styles.places}>{place}</KvText>
          <KvIcon name="ticket" size={20} color={COLOR_BLACK_LIGHT} />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING_XS,
    paddingHorizontal: SPACING_M,
  },
  places: { fontSize: 16, color: COLOR_BLACK_LIGHT },
});
