import { type ParamListBase, useIsFocused, useNavigationState } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { createContext, type ReactNode, use, useEffect, useState } from 'react';
import { useAppSelector } from '../../store/hooks';
import type { RootState } from '../../store/rootReducer';
import { IsPresented } from './usePlace';

type Props = {
  route: { key: string };
  navigation: Pick<NativeStackNavigationProp<ParamListBase>, 'addListener'>;
  children: ReactNode;
};

const IsCovered = createContext(false);

/** For a stack's `screenLayout`: knows whether anybody can see the screen. */
export function CoverWatch({ route, navigation, children }: Props) {
  const isPresented = use(IsPresented);
  const isFocused = useIsFocused();
  const isBehind = useNavigationState(({ routes }) => {
    const above = routes.slice(routes.findIndex(({ key }) => key === route.key) + 1);
    // With nothing above it, the whole stack lies behind another one.
    return above.length === 0 || above.some(({ name }) => !isPresented(name));
  });
  const isCovered = !isFocused && isBehind;

  // A finger at the edge of an iPhone draws the cover aside before any route has closed.
  const [isDrawnAside, setIsDrawnAside] = useState(false);
  useEffect(() => {
    if (!isCovered) return undefined;
    const stop = navigation.addListener('transitionStart', ({ data }) =>
      setIsDrawnAside(!data.closing),
    );
    return () => {
      stop();
      setIsDrawnAside(false);
    };
  }, [isCovered, navigation]);

  return <IsCovered value={isCovered && !isDrawnAside}>{children}</IsCovered>;
}

/** `useAppSelector` for what lies beneath most screens: nothing is drawn there that nobody sees. */
export function useSeenSelector<Value>(selector: (state: RootState) => Value): Value {
  const isCovered = use(IsCovered);
  const value = useAppSelector(selector);
  const [seen, setSeen] = useState({ value });
  if (isCovered) return seen.value;
  if (!Object.is(seen.value, value)) setSeen({ value });
  return value;
}
