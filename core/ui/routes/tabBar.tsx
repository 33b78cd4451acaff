import type { BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import { hiddenScene } from '../../device/views/keyboardFocus';
import { COLOR_BLACK_DEFAULT, FONT_REGULAR } from '../../theme/theme';
import { TabButton } from '../buttons/TabButton';

type Tab = {
  navigation: { getState: () => { index: number; routes: { key: string }[] } };
  route: { key: string };
};

function isShown({ navigation, route }: Tab) {
  const { index, routes } = navigation.getState();
  return routes[index]?.key === route.key;
}

/** How every bar of tabs looks, for its navigator's `screenOptions`. */
export const tabBar =
  (color: string, own?: BottomTabNavigationOptions, fontSize = 12) =>
  (tab: Tab): BottomTabNavigationOptions => ({
    sceneStyle: isShown(tab) ? undefined : hiddenScene,
    tabBarActiveTintColor: color,
    tabBarInactiveTintColor: COLOR_BLACK_DEFAULT,
    tabBarLabelPosition: 'below-icon',
    tabBarAllowFontScaling: false,
    tabBarLabelStyle: {
      maxWidth: '100%',
      fontFamily: FONT_REGULAR,
      fontWeight: 'normal',
      fontSize,
    },
    tabBarIconStyle: { height: 24 },
    tabBarButton: (props) => <TabButton {...props} />,
    ...own,
  });
