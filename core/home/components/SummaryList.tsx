/*
 * Draws the home as one scrolling list: header, blocks, the empty state, pending requests and
 * footer. The entries come in as props, while hooks supply the refresh state, the requests and how
 * far the first load is. These are passed down to the blocks, which decide with them when to open.
 * Pulling the list starts a refresh, and a focus listener ends one that is still marked as running
 * when the user returns.
 */
import { useNavigation, useScrollToTop } from '@react-navigation/native';
import { type ReactNode, useEffect, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet } from 'react-native';
import { Feature } from '../../config/appConfig';
import { useConfigContext } from '../../config/ConfigProvider';
import { RefreshControl } from '../../device/views/RefreshControl';
import { REFRESH_SUMMARY } from '../../orgs/summary';
import { useAppDispatch } from '../../store/hooks';
import { refreshActionStop } from '../../tables/ui';
import { COLOR_GREY_NIGHT, SPACING_S } from '../../theme/theme';
import { RecordBoundary } from '../../ui/RecordBoundary';
import { SUMMARY_MODE, type SummaryEntry } from '../summaryEntries';
import { useFirstLoad } from '../useFirstLoad';
import { usePendingRequests, useSummary } from '../useSummary';
import { OrgItem } from './OrgItem';
import { PendingRequest } from './PendingRequest';
import { SummaryEmptyComponent } from './SummaryEmptyComponent';

type Props = {
  /**
   * In the order of display: an entry's position becomes the index from which its block works out
   * its opening delay.
   */
  summaryData: SummaryEntry[];
  goToTheNetworkCreation: () => void;
  renderHeaderComponent?: ReactNode;
  renderFooterComponent?: ReactNode;
};

export function SummaryList({
  summaryData,
  goToTheNetworkCreation,
  renderHeaderComponent,
  renderFooterComponent,
}: Props) {
  const { isFeatureEnabled } = useConfigContext();
  const { isRefresh, loadHome, refreshSummary } = useSummary();
  const { pendingRequestsData } = usePendingRequests();
  // Through this ref React Navigation scrolls the list to the top when the tab that is already
  // active is pressed.
  const list = useRef<ScrollViewInstance>(null);
  useScrollToTop(list);
  useLeftoverRefresh(isRefresh);

  const isEmpty = summaryData.length === 0;
  const { isFirstLoad, isSettled } = useFirstLoad(!isEmpty);
  // Applies to all blocks alike. Without the feature, spheres are tiles that scroll sideways.
  const mode = isFeatureEnabled(Feature.SUMMARY_MODE_ROW) ? SUMMARY_MODE.ROW : SUMMARY_MODE.COLUMN;
  // An entry that is no organization and has no spheres draws nothing, yet it keeps its index and
  // counts in the length. If it comes first, the next block has index 1 and a delay of 600.
  // Pending requests are drawn whether or not there are blocks.
  return (
    <ScrollView
      ref={list}
      refreshControl={
        <RefreshControl
          refreshing={isRefresh}
          onRefresh={refreshSummary}
          color={COLOR_GREY_NIGHT}
        />
      }
      contentContainerStyle={[styles.blocks, isEmpty && styles.empty]}
    >
      {renderHeaderComponent}
      {summaryData.map(
        ({ id, name, logo, color, spheresData }, index) =>
          (id > 0 || spheresData.length > 0) && (
            <RecordBoundary key={String(id ?? 0)} record={summaryData[index]}>
              <OrgItem
                id={id}
                name={name}
                logo={logo}
                color={color}
                spheres={spheresData}
                index={index}
                mode={mode}
                canHaveArticles={isFeatureEnabled(Feature.SUMMARY_ARTICLES)}
                summaryDataLength={summaryData.length}
                mayOpen={isSettled}
                isFirstLoad={isFirstLoad}
              />
            </RecordBoundary>
          ),
      )}
      {isEmpty && (
        <SummaryEmptyComponent onRetry={loadHome} goToTheNetworkCreation={goToTheNetworkCreation} />
      )}
      {pendingRequestsData.map((request) => (
        <PendingRequest key={`PENDING_REQUEST_${request.id}`} {...request} />
      ))}
      {renderFooterComponent}
    </ScrollView>
  );
}

/** Whoever comes back to the home finds no spinner of an earlier pull. */
function useLeftoverRefresh(isRefresh: boolean) {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  useEffect(
    () =>
      navigation.addListener('focus', () => {
        // The listener sees the value of the render that registered it, so `isRefresh` has to be
        // among the dependencies: each change replaces the listener. The effect returns what
        // `addListener` gives back, which removes the old one.
        if (isRefresh) dispatch(refreshActionStop(REFRESH_SUMMARY));
      }),
    [navigation, dispatch, isRefresh],
  );
}

/**
 * Growing is for the empty list alone, to give its message the whole height to center in.
 */
const styles = StyleSheet.create({
  blocks: { gap: SPACING_S, paddingVertical: SPACING_S },
  empty: { flexGrow: 1 },
});
