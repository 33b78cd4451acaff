import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';

/** What a screen is given. */
export type ScreenProps<Params = undefined> = {
  route: { key: string; name: string; params: Readonly<Params> };
};

/**
 * How a screen closes itself and no other: once, and without closing the screen that its answer opens.
 * `close` takes the screen away and then hands over the answer. `closeAfter` waits for the work
 * and then takes the screen away; after a failure it stays, open for another try.
 */
export function useClosing() {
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
      // By its key: another screen may have opened above this one meanwhile.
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
