import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { recordError } from '../device/crashReports';
import { hideSplash } from '../device/splash';
import { useAppStore } from '../store/hooks';
import { tablesDropped } from '../store/rootReducer';
import { appActions } from '../tables/appli';
import { COLOR_GREY_BG } from '../theme/theme';
import { EmptyComponent } from '../ui/EmptyComponent';
import { ErrorBoundary } from '../ui/ErrorBoundary';

const DAY_MS = 86_400_000;

/**
 * Stands where the screens were when they can't be drawn. When they fall a second time within a day,
 * something stored is to blame: the tables go, and the screens start again by themselves.
 */
export function ScreensBoundary({ children }: { children: ReactNode }) {
  const { dispatch, getState } = useAppStore();
  const [start, setStart] = useState(0);

  const tryAgain = () => setStart(start + 1);
  const onFailure = (failure: Error) => {
    recordError('SCREENS_ERROR', failure);
    hideSplash();
    if (Date.now() - (getState().appli.fellAt ?? 0) < DAY_MS) {
      dispatch(tablesDropped());
      tryAgain();
    } else dispatch(appActions.screensFell());
  };

  const excuse = (
    <View style={styles.screen}>
      <EmptyComponent failure={{ message: 'default' }} onRetry={tryAgain} />
    </View>
  );
  return (
    <ErrorBoundary key={start} ErrorComponent={excuse} recordError={onFailure}>
      {children}
    </ErrorBoundary>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: COLOR_GREY_BG } });
