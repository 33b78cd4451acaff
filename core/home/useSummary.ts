import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { loadIdentity } from '../account/loadIdentity';
import { Feature } from '../config/appConfig';
import { useConfigContext } from '../config/ConfigProvider';
import { getSummary, REFRESH_SUMMARY } from '../orgs/summary';
import {
  accountActions,
  type PendingRequestEntity,
  selectFlags,
  selectPendingRequests,
} from '../session/account';
import { noticesActions } from '../session/notices';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import { checkIfRefreshing } from '../tables/ui';
import { goHome } from '../ui/routes/goHome';

/** How the home's data are loaded, and whether they are on their way. */
export function useSummary() {
  const dispatch = useAppDispatch();
  const isRefresh = useAppSelector(({ ui }) => checkIfRefreshing(ui, REFRESH_SUMMARY));

  const loadHome = useCallback(
    (refresh = false) => {
      dispatch(getSummary(refresh));
      dispatch(accountActions.getFlags());
      dispatch(noticesActions.getNotice());
    },
    [dispatch],
  );
  const reloadIdentity = useCallback(() => dispatch(loadIdentity()), [dispatch]);
  const refreshSummary = useCallback(() => loadHome(true), [loadHome]);

  return { loadHome, loadIdentity: reloadIdentity, refreshSummary, isRefresh };
}

const NONE: PendingRequestEntity[] = [];

/** The user's requests to join that nobody has answered yet. */
export function usePendingRequests() {
  const isEnabled = useConfigContext().isFeatureEnabled(Feature.PENDING_REQUESTS);
  const dispatch = useAppDispatch();
  const requests = useAppSelector(selectPendingRequests);
  const fetchPendingRequests = useCallback(() => {
    if (isEnabled) dispatch(accountActions.getRequests());
  }, [dispatch, isEnabled]);
  return { pendingRequestsData: isEnabled ? (requests ?? NONE) : NONE, fetchPendingRequests };
}

/** A build may lead whoever is invited straight to the invitations. */
export function useInvitationsRedirection() {
  const isEnabled = useConfigContext().isFeatureEnabled(Feature.INVITATIONS_REDIRECTION);
  const navigation = useNavigation();
  const { invitation } = useAppSelector(selectFlags);
  useEffect(() => {
    if (isEnabled && invitation > 0) goHome(navigation, 'Invitations');
  }, [isEnabled, invitation, navigation]);
}
