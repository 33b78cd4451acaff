/*
 * Lists the open invitations and keeps the list current. The records, the refresh flag and whether
 * more can be loaded live in the store, while a ref remembers which page was asked for last. A
 * load of the first page always resets that ref, and the next pages continue from the last record
 * received. The list loads on first render, on focus and on the app's return, and also when the
 * count of invitations outgrows what is shown. Leaving the screen for good empties the stored
 * list.
 */
import { useNavigation } from '@react-navigation/native';
import { FlashList } from '@shopify/flash-list';
import { useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { RefreshControl } from '../device/views/RefreshControl';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { selectFlags } from '../session/account';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import { useLoad } from '../store/useLoad';
import { type InvitationEntity, InvitationStatus } from '../tables/invitations';
import { COLOR_GREY_MEDIUM, COLOR_GREY_NIGHT } from '../theme/theme';
import { EmptyComponent } from '../ui/EmptyComponent';
import { useApiEffect } from '../ui/hooks/useApiEffect';
import { useMount } from '../ui/hooks/useMount';
import { Separator } from '../ui/layout/Separator';
import { RecordBoundary } from '../ui/RecordBoundary';
import { InvitationCard } from './components/InvitationCard';
import { INVITATIONS, list, OPEN_INVITATIONS, resetInvitations } from './invitations';

/**
 * No record has been asked after yet: 0 marks the first page, and loadNextPage never asks for
 * anything after it.
 */
const FIRST_PAGE = { page: 1, lastId: 0 };
/** A new invitation is to be seen at the top, and the list doesn't follow an accepted one down. */
const NO_KEEPING = { disabled: true };

const Line = () => <Separator color={COLOR_GREY_MEDIUM} size={1} />;

/** Those that wait for the user first, then those that wait for a member. */
function inOrder(data: InvitationEntity[]) {
  // Each filter keeps the order of the data within its status. A record with another status isn't
  // drawn, so the drawn order says nothing about where the next page starts.
  const having = (wanted: number) => data.filter(({ status }) => status === wanted);
  return [...having(InvitationStatus.PENDING), ...having(InvitationStatus.ACCEPTED)];
}

export function Invitations() {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const { data, refresh, loadMore } = useAppSelector(({ invitations }) => invitations);
  const { isWaiting, failure } = useLoad(INVITATIONS);
  // A ref and not a state: it changes at the moment of the request, so a second call before the
  // next render already sees it, and no redraw is needed.
  const paging = useRef(FIRST_PAGE);

  const load = useCallback(
    (isPulled = false) => {
      // Must go back together with the request for page 1, or the next page would be counted from
      // the old position.
      paging.current = FIRST_PAGE;
      dispatch(list(OPEN_INVITATIONS, 1, isPulled));
    },
    [dispatch],
  );
  useApiEffect(
    load,
    { onFirstRender: true, onFocus: true, onActiveState: true },
    { component: 'Invitations' },
  );
  // Runs on unmount only, so moving to another tab keeps the list.
  useMount(() => () => {
    dispatch(resetInvitations());
  });

  const { invitation: count } = useAppSelector(selectFlags);
  // An effect event reads the latest data, waiting state and page without making them reasons to
  // run the effect again. Only a changed count should cause this check.
  const loadArrived = useEffectEvent(() => {
    // Only pending invitations are compared with the count: with a count of 3 and 2 pending ones
    // listed, one is missing and the list is loaded. A count that falls to 2 loads nothing.
    const listed = data.filter(({ status }) => status === InvitationStatus.PENDING).length;
    // A longer list may be being read far down: it isn't cut back to its first page.
    const isWhole = !loadMore && paging.current.page === 1;
    // An unfocused screen is left alone, as gaining focus loads the list anyway.
    if (!isWaiting && isWhole && count > listed && navigation.isFocused()) load();
  });
  useEffect(() => {
    navigation.setParams({ count } as never);
    loadArrived();
  }, [navigation, count]);

  // Serves both the end of the list and the retry in the footer, so it has to tell a new page from
  // a repeated one.
  const loadNextPage = () => {
    const { page, lastId: askedId } = paging.current;
    // Taken from the data as received and not from the sorted rows. With no data it falls back on
    // the id already asked after.
    const lastId = data.at(-1)?.id ?? askedId;
    // The last record hasn't changed since the last request, so that page was already asked for.
    // Only a failure allows asking for it again.
    const isAsked = lastId === askedId;
    if (isWaiting || !loadMore || (isAsked && !failure) || lastId <= 0) return;
    // After a first page that ends with id 40, page 2 is asked for after 40. If that fails, the
    // last id is still 40, so the retry keeps page 2 instead of skipping to 3.
    paging.current = { page: isAsked ? page : page + 1, lastId };
    dispatch(list({ ...OPEN_INVITATIONS, lastId }, paging.current.page));
  };

  return (
    <FlashList
      data={inOrder(data)}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item }) => (
        <RecordBoundary record={item}>
          <InvitationCard invitation={item} />
        </RecordBoundary>
      )}
      ItemSeparatorComponent={Line}
      maintainVisibleContentPosition={NO_KEEPING}
      // A list tells of its end once: not while that would be for nothing.
      onEndReached={isWaiting || failure ? undefined : loadNextPage}
      onEndReachedThreshold={0.8}
      refreshControl={
        <RefreshControl
          refreshing={refresh}
          onRefresh={() => load(true)}
          color={COLOR_GREY_NIGHT}
        />
      }
      ListEmptyComponent={
        <EmptyComponent
          icon="flag-o"
          message={t('invitations-no-invitations')}
          load={INVITATIONS}
          onRetry={load}
        />
      }
      ListFooterComponent={
        data.length > 0 && loadMore && !refresh ? (
          <EmptyComponent load={INVITATIONS} loaderSize="small" onRetry={loadNextPage} />
        ) : (
          Line
        )
      }
      contentContainerStyle={data.length === 0 ? styles.empty : undefined}
    />
  );
}

const styles = StyleSheet.create({
  empty: { flexGrow: 1 },
});
