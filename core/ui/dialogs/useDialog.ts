import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';

/** What a dialog's screen is given. */
export type DialogProps<Params = undefined> = {
  route: { key: string; name: string; params: Readonly<Params> };
};

/**
 * How a dialog gives its answer: once, and without closing the screen that the answer opens.
 * `close` takes the dialog away and then hands over the answer. `closeAfter` waits for the work
 * and then takes the dialog away; after a failure it stays, open for another try.
 */
export function useDialog() {
  const navigation = useNavigation();
  const route = useRoute();
  const phase = useRef<'open' | 'working' | 'closed'>('open');
  const [isWorking, setIsWorking] = useState(false);

  useEffect(() => {
    phase.current = 'open';
    return () => {
      phase.current = 'closed';
    };
  }, []);

  const close = (answer?: () => unknown) => {
    if (phase.current === 'closed' || (answer && phase.current === 'working')) return;
    phase.current = 'closed';
    const { key, routes } = navigation.getState() ?? { routes: [] };
    if (routes.length > 1) {
      // By its key: another screen may have opened above the dialog meanwhile.
      navigation.dispatch({ ...StackActions.pop(), source: route.key, target: key });
    } else {
      navigation.goBack();
    }
    answer?.();
  };

  const closeAfter = async (work: () => unknown) => {
    if (phase.current !== 'open') return;
    phase.current = 'working';
    setIsWorking(true);
    try {
      await work();
      close();
    } catch {
      if (phase.current === 'working') phase.current = 'open';
    }
    setIsWorking(false);
  };

  return { close, closeAfter, isWorking };
}
