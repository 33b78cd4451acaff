import type { BottomTabNavigationProp } from '@react-navigation/bottom-tabs';
import {
  type ParamListBase,
  StackActions,
  useNavigation,
  useRoute,
} from '@react-navigation/native';
import { useEffect } from 'react';
import { useClosing } from '../../../ui/routes/useClosing';
import { showTree, TREE } from '../showTree';

/** The ways out of an article's page. A portal may have opened on one, with no tree below it. */
export function useLeavingArticle() {
  const navigation = useNavigation();
  const { key } = useRoute();
  const closing = useClosing();
  const isInPortal = () => navigation.getState()?.routeNames.some((name: string) => name === TREE);

  const showFirstScreen = () =>
    navigation.dispatch(isInPortal() ? showTree : StackActions.popToTop());

  const close = (after: () => void) => {
    const isAlone = navigation.getState()?.routes.every((route) => route.key === key);
    if (!isAlone || !isInPortal()) return closing.close(after);
    showFirstScreen();
    after();
  };

  return { showFirstScreen, close };
}

/** In a portal, a press on the open tab of the articles leads to the tree. */
export function useTreeOnTabPress() {
  const navigation = useNavigation();
  useEffect(() => {
    const tab = navigation.getParent<BottomTabNavigationProp<ParamListBase> | undefined>();
    return tab?.addListener('tabPress', () => {
      if (navigation.isFocused()) navigation.dispatch(showTree);
    });
  }, [navigation]);
}
