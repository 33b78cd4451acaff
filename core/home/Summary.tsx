/*
 * Runs the loads and redirections of the home summary around a list that it only passes through.
 * The entries come from the parent as props, so the loads here don't feed the list directly.
 * Identity and home content are loaded by separate effects because they have different occasions.
 */
import { useCallback } from 'react';
import { useOnboardingRedirection } from '../account/notifications/useOnboardingRedirection';
import { CustomScreensKeys } from '../config/CustomComponentsProvider';
import { useApiEffect } from '../ui/hooks/useApiEffect';
import { withComponentOverride } from '../ui/withComponentOverride';
import { SummaryList } from './components/SummaryList';
import type { SummaryEntry } from './summaryEntries';
import { useDeeplinkInvitations } from './useDeeplinkInvitations';
import { useInvitationsRedirection, usePendingRequests, useSummary } from './useSummary';

export type SummaryProps = { summaryData: SummaryEntry[]; goToTheNetworkCreation: () => void };

function CoreSummary({ summaryData, goToTheNetworkCreation }: SummaryProps) {
  useDeeplinkInvitations();
  useInvitationsRedirection();
  const { loadHome, loadIdentity } = useSummary();
  useOnboardingRedirection();
  const { fetchPendingRequests } = usePendingRequests();

  // Has no onFocus, unlike the effect below: coming back from another screen doesn't ask for the
  // identity again.
  useApiEffect(
    loadIdentity,
    { onFirstRender: true, onActiveState: true },
    { component: 'Summary - Fetch Identity' },
  );
  // Starts both loads at once, without waiting for either. The callback is memoized so that the
  // effect below gets the same function from one render to the next.
  const fetchHome = useCallback(() => {
    loadHome();
    fetchPendingRequests();
  }, [loadHome, fetchPendingRequests]);
  useApiEffect(
    fetchHome,
    { onFirstRender: true, onFocus: true, onActiveState: true },
    { component: 'Summary - Fetch Home' },
  );

  return <SummaryList summaryData={summaryData} goToTheNetworkCreation={goToTheNetworkCreation} />;
}
CoreSummary.displayName = CustomScreensKeys.Summary;

export const Summary = withComponentOverride(CoreSummary);
