import type { BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import { COLOR_BLACK_DEFAULT, FONT_BOLD, FONT_REGULAR } from '../../theme/theme';
import { TabButton } from '../TabButton';

/** How every bar of tabs looks. */
export const tabBar = (color: string, fontSize = 12): BottomTabNavigationOptions => ({
  tabBarActiveTintColor: color,
  tabBarInactiveTintColor: COLOR_BLACK_DEFAULT,
  tabBarLabelPosition: 'below-icon',
  tabBarAllowFontScaling: false,
  tabBarLabelStyle: { maxWidth: '100%', fontFamily: FONT_REGULAR, fontWeight: 'normal', fontSize },
  tabBarIconStyle: { height: 24 },
  tabBarBadgeStyle: { end: -10, fontFamily: FONT_BOLD, fontSize: 12 },
  tabBarButton: (props) => <TabButton {...props} />,
});
