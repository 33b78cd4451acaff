import { useNavigation, useScrollToTop } from '@react-navigation/native';
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { shallowEqual } from 'react-redux';
import { RefreshControl } from '../../device/views/RefreshControl';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppSelector } from '../../store/hooks';
import type { RootState } from '../../store/store';
import { COLOR_BLACK_LIGHT, COLOR_GREY_NIGHT, SPACING_M } from '../../theme/theme';
import { HeaderRight } from '../../ui/headers/HeaderRight';
import { KvText } from '../../ui/KvText';
import { Separator } from '../../ui/layout/Separator';
import { RecordBoundary } from '../../ui/RecordBoundary';
import { openRoute } from '../../ui/routes/openRoute';
import { DiscussionConnectionStatus } from '../connection/link';
import { useDiscussionsContext } from '../DiscussionsProvider';
import { selectDiscussion, selectDiscussions } from '../selectors';
import { ChatBar } from './ChatBar';
import { HeaderSpinner } from './HeaderSpinner';
import { Notice } from './Notice';

const { DISCONNECTED, CONNECTED, ERROR } = DiscussionConnectionStatus;

/** The keys of their texts stand among the ids. */
const BOOKMARKS = 'discussions-bookmarks';
const ALL = 'discussions-all';
const isHeading = (entry: string) => entry === BOOKMARKS || entry === ALL;

const REFRESH = { retrieveLatestReadMessage: true, getBookmarks: true, fetchLastMessage: true };
const REFRESH_MS = 1000;
/** A discussion that moves to the top must not take the list along. */
const STAY = { disabled: true };

function selectEntries(state: RootState) {
  const section = (heading: string, isBookmarked: boolean) => {
    const ids = selectDiscussions(state)
      .filter(({ bookmarked = false }) => bookmarked === isBookmarked)
      .map(({ id }) => id);
    return ids.length > 0 ? [heading, ...ids] : [];
  };
  return [...section(BOOKMARKS, true), ...section(ALL, false)];
}

const renderEntry = ({ item }: { item: string }) => (
  <>
    {isHeading(item) ? <Heading textKey={item} /> : <Entry id={item} />}
    <Separator />
  </>
);

function Entry({ id }: { id: string }) {
  const discussion = useAppSelector((state) => selectDiscussion(state, id));
  return (
    <RecordBoundary record={discussion}>
      <ChatBar id={id} />
    </RecordBoundary>
  );
}

/** The home's tab: favourites first, then all the other discussions. */
export function Discussions() {
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const { connectionStatus, isIssueWithConnection, isAttached, getDiscussions, reconnect } =
    useDiscussionsContext();
  const entries = useAppSelector(selectEntries, shallowEqual);
  const isFetching = useAppSelector(({ discussions }) => discussions.isFetching);
  const [isRefreshing, setIsRefreshing] = useState(false);
  const list = useRef<FlashListRef<string>>(null);
  useScrollToTop(list);

  const isOffline =
    connectionStatus === DISCONNECTED || connectionStatus === ERROR || isIssueWithConnection;
  const isListed = !isOffline && entries.length > 0;
  const isConnected = connectionStatus === CONNECTED;
  const openPicker = () => openRoute(navigation, 'SelectContacts');

  useLayoutEffect(() => {
    const control = isConnected ? (
      <HeaderRight
        icon="chat-single-plus"
        onPress={() => openRoute(navigation, 'SelectContacts')}
      />
    ) : (
      <HeaderSpinner />
    );
    navigation.setOptions({ headerRight: isListed ? () => control : undefined });
  }, [navigation, isListed, isConnected]);

  const refresh = () => {
    setIsRefreshing(true);
    // The tab tells of a lost connection in its own way.
    getDiscussions(REFRESH).catch(() => {});
    setTimeout(() => setIsRefreshing(false), REFRESH_MS);
  };

  if (isOffline) {
    return (
      <Notice
        icon="connection"
        title={t('discussions-server-offline')}
        text={t('discussions-connection-server-error')}
        action={{ label: t('discussions-reconnect'), onPress: reconnect }}
      />
    );
  }
  const isLoading = !isAttached || (isFetching && !isRefreshing);
  const nothing = isLoading ? (
    <Notice title={t('common-loading')} text={t('discussions-any-find-all')} />
  ) : (
    <Notice
      icon="chat-single-plus"
      title={t('discussions-any')}
      text={t('discussions-any-find-all')}
      action={{ label: t('discussions-create-new'), onPress: openPicker }}
    />
  );
  return (
    <FlashList
      ref={list}
      testID="discussions"
      data={entries}
      keyExtractor={String}
      getItemType={(entry) => Number(isHeading(entry))}
      renderItem={renderEntry}
      ListEmptyComponent={nothing}
      maintainVisibleContentPosition={STAY}
      refreshControl={
        <RefreshControl color={COLOR_GREY_NIGHT} refreshing={isRefreshing} onRefresh={refresh} />
      }
    />
  );
}

function Heading({ textKey }: { textKey: string }) {
  const { t } = useTranslationContext();
  return (
    <KvText role="heading" style={styles.heading}>
      {t(textKey).toLocaleUpperCase()}
    </KvText>
  );
}

const styles = StyleSheet.create({
  heading: { paddingHorizontal: SPACING_M, fontSize: 13, lineHeight: 32, color: COLOR_BLACK_LIGHT },
});
