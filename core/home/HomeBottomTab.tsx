/*
 * Builds the bottom tabs of the home screen from one table. Entries whose feature is disabled are
 * dropped first, and what remains decides how crowded the bar is, how large its labels are and
 * which screens exist. A tab's header, icon and counter come from its entry, while two tabs get
 * special treatment by name. Because the filter runs at each render, a change of configuration
 * changes the tabs and the label size together.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import type { ComponentType } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { Discussions } from '../chat/list/Discussions';
import { selectUnreadDialogsTotal } from '../chat/selectors';
import { Feature, type FeatureName } from '../config/appConfig';
import { useConfigContext } from '../config/ConfigProvider';
import { useCustomComponentsContext } from '../config/CustomComponentsProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { AccountTab } from '../navigation/AccountTab';
import { selectTotalFlags, selectTotalNews } from '../session/account';
import type { RootState } from '../store/rootReducer';
import { CountedTabButton } from '../ui/buttons/CountedTabButton';
import { FINGER } from '../ui/buttons/touchArea';
import { ChatHeader } from '../ui/headers/ChatHeader';
import { ClassicHeader } from '../ui/headers/ClassicHeader';
import { HomeHeader } from '../ui/headers/HomeHeader';
import type { HeaderOptions } from '../ui/headers/headerOptions';
import { type IconName, KvIcon } from '../ui/KvIcon';
import { tabBar } from '../ui/routes/tabBar';
import { FederationScreen } from './FederationScreen';
import { Help } from './Help';
import { Invitations } from './Invitations';
import { SummaryScreen } from './SummaryScreen';

const Tab = createBottomTabNavigator();

/**
 * One row of the table. A tab without a feature is shown in every configuration, and one without a
 * header has the navigator's header hidden.
 */
type HomeTab = {
  /**
   * The route's name, also compared in the render below: SummaryScreen gets the custom header
   * title and Discussions an uncapped count. Renaming either one here must be done there too.
   */
  name: string;
  screen: ComponentType;
  /** The key of its label, which is also its title. */
  label: string;
  icon: IconName;
  /**
   * Receives only the screen's options, so what a screen sets with setOptions, such as
   * headerRight, reaches the header this way.
   */
  header?: ComponentType<{ options: HeaderOptions }>;
  feature?: FeatureName;
  /**
   * Its presence also chooses the button: a tab without it keeps the navigator's own.
   */
  selectCount?: (state: RootState) => number;
};

/**
 * The order here is the order in the bar. The first entry has no feature, so it is never filtered
 * out and remains the initial route, which the back button returns to.
 */
const TABS: HomeTab[] = [
  {
    name: 'SummaryScreen',
    screen: SummaryScreen,
    label: 'homePage-my-spheres',
    icon: 'home-sphere',
    header: HomeHeader,
    selectCount: selectTotalNews,
  },
  {
    name: 'Federation',
    screen: FederationScreen,
    label: 'homeNav-federation',
    icon: 'federation',
    header: ClassicHeader,
    feature: Feature.FEDERATION,
  },
  {
    name: 'Discussions',
    screen: Discussions,
    label: 'discussions',
    icon: 'chat',
    header: ChatHeader,
    feature: Feature.DISCUSSIONS,
    selectCount: selectUnreadDialogsTotal,
  },
  {
    name: 'Invitations',
    screen: Invitations,
    label: 'homeNav-notifications',
    icon: 'flag-o',
    header: HomeHeader,
    selectCount: selectTotalFlags,
  },
  { name: 'AccountTab', screen: AccountTab, label: 'homeNav-my-account', icon: 'account' },
  {
    name: 'Help',
    screen: Help,
    label: 'need-help',
    icon: 'ask',
    header: ClassicHeader,
    feature: Feature.HELP,
  },
];

/** With this many tabs that not every build has, the labels need less room. */
const MANY_OPTIONAL_TABS = 2;

/** As large as labels may be without touching: a letter is about half as wide as high. */
function fitLabels(labels: string[], width: number, size: number) {
  // Joining with a space counts one letter of room between neighbours: labels of 4, 6 and 5
  // letters give 17. Three tabs have no feature, so there are always at least two spaces and the
  // division below never meets zero.
  const letters = labels.join(' ').length;
  // With a width of 390, 60 letters allow 390 / 31.2 = 12.5, so 12 is kept; 70 letters allow 390 /
  // 36.4 = 10.7, so the size drops to 10. Rounding down keeps the total within the width.
  return Math.min(size, Math.floor(width / (letters * 0.52)));
}

export function HomeBottomTab() {
  const { t } = useTranslationContext();
  const { config, isFeatureEnabled } = useConfigContext();
  const { components } = useCustomComponentsContext();
  // Everything below counts and measures this filtered list, so a disabled tab takes no room from
  // the others.
  const tabs = TABS.filter(({ feature }) => !feature || isFeatureEnabled(feature));
  // Read with a hook, so that the labels are fitted again when the device turns or the window is
  // resized.
  const { width } = useWindowDimensions();
  // Only tabs that depend on a feature are counted: with two of the three enabled the bar is
  // crowded, whatever the length of the labels.
  const isCrowded = tabs.filter(({ feature }) => feature).length >= MANY_OPTIONAL_TABS;
  // Translated before they are measured, since the length of a label depends on the language.
  const labels = tabs.map(({ label }) => t(label));
  const fontSize = fitLabels(labels, width, isCrowded ? 11 : 12);

  return (
    <Tab.Navigator
      backBehavior="initialRoute"
      screenOptions={tabBar(
        config.color.primary,
        {
          tabBarItemStyle: styles.tab,
          tabBarStyle: isCrowded && styles.crowdedBar,
        },
        fontSize,
      )}
    >
      {tabs.map(({ name, screen, label, icon, header: Header, selectCount }) => (
        <Tab.Screen
          key={name}
          name={name}
          component={screen}
          options={{
            title: t(label),
            headerShown: Boolean(Header),
            // The check on Header is for the type: headerShown is already false for a tab without
            // one.
            header: ({ options }) => Header && <Header options={options as HeaderOptions} />,
            headerTitle:
              name === 'SummaryScreen' ? (components?.misc?.HomeHeaderTitle as never) : undefined,
            tabBarIcon: ({ color }) => <KvIcon name={icon} size={22} color={color as string} />,
            tabBarAccessibilityLabel: t(label),
            ...(selectCount && {
              // The props are passed on whole, because the navigator puts the press handler, the
              // style and the icon in them. The counter goes to the button as a selector and not
              // as a number, so this component doesn't subscribe to the counts.
              tabBarButton: (props) => (
                <CountedTabButton
                  {...props}
                  selectCount={selectCount}
                  isCapped={name !== 'Discussions'}
                />
              ),
            }),
          }}
        />
      ))}
    </Tab.Navigator>
  );
}

const styles = StyleSheet.create({
  // Each tab as wide as its label, and an equal share of what is left.
  tab: { flex: 0, flexGrow: 1, flexShrink: 1, flexBasis: 'auto', minWidth: FINGER },
  crowdedBar: { paddingHorizontal: 5 },
});
