import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { accountActions, selectFillNotifNotice } from '../../session/account';
import { currentEpoch } from '../../session/sessionEpoch';
import { useAppStore } from '../../store/hooks';
import { openRoute } from '../../ui/routes/openRoute';

/** The session in which the question has been put, or found needless. */
let settledIn: number | undefined;

/** For the question's own screen: another stack has covered it, and taken it away unanswered. */
export function useAskAgainIfCovered() {
  const navigation = useNavigation();
  useEffect(
    () => () => {
      if (!navigation.getParent()?.isFocused()) settledIn = undefined;
    },
    [navigation],
  );
}

/**
 * Asks whoever hasn't chosen how often e-mails may come: once per start, on a fresh answer, and
 * only over the home itself. What has opened meanwhile goes first.
 */
export function useOnboardingRedirection() {
  const { dispatch, getState } = useAppStore();
  const navigation = useNavigation();
  useFocusEffect(
    useCallback(() => {
      if (settledIn === currentEpoch()) return;
      dispatch(accountActions.getNotices()).then(({ meta }) => {
        if (meta.requestStatus === 'rejected' || settledIn === currentEpoch()) return;
        const isDue = selectFillNotifNotice(getState());
        if (isDue && !navigation.isFocused()) return;
        settledIn = currentEpoch();
        if (isDue) openRoute(navigation, 'Onboarding', { screen: 'EmailFrequencyOnBoarding' });
      });
    }, [dispatch, getState, navigation]),
  );
}
