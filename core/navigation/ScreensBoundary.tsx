import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { recordError } from '../device/crashReports';
import { hideSplash } from '../device/splash';
import { useAppDispatch } from '../store/hooks';
import { tablesDropped } from '../store/rootReducer';
import { COLOR_GREY_BG } from '../theme/theme';
import { EmptyComponent } from '../ui/EmptyComponent';
import { ErrorBoundary } from '../ui/ErrorBoundary';

/** A failure this soon after another try is that try's own. */
const RESTART_MS = 5000;

/**
 * Stands where the screens were when they can't be drawn. When another try fails too, something
 * stored is to blame: the tables go, and the screens start once more by themselves.
 */
export function ScreensBoundary({ children }: { children: ReactNode }) {
  const dispatch = useAppDispatch();
  const [start, setStart] = useState(0);
  const triedAt = useRef(0);

  const tryAgain = () => {
    triedAt.current = Date.now();
    setStart(start + 1);
  };
  const onFailure = (failure: Error) => {
    recordError('SCREENS_ERROR', failure);
    hideSplash();
    if (Date.now() - triedAt.current > RESTART_MS) return;
    triedAt.current = 0;
    dispatch(tablesDropped());
    setStart(start + 1);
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
