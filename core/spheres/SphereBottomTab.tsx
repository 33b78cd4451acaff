import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useNavigation } from '@react-navigation/native';
import { type FunctionComponent, useCallback } from 'react';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useCharter } from '../orgs/useCharter';
import { useAppDispatch } from '../store/hooks';
import type { RootState } from '../store/rootReducer';
import { CountedTabButton } from '../ui/buttons/CountedTabButton';
import { HeaderLeft } from '../ui/headers/HeaderLeft';
import type { HeaderOptions } from '../ui/headers/headerOptions';
import { useApiEffect } from '../ui/hooks/useApiEffect';
import { type IconName, KvIcon } from '../ui/KvIcon';
import { tabBar } from '../ui/routes/tabBar';
import type { ScreenProps } from '../ui/routes/useClosing';
import { Messages } from './feed/Messages';
import { loadSphere } from './loadSphere';
import { MemberList } from './members/MemberList';
import type { SphereRouteParams, SphereTabsParams } from './openSphere';
import { SphereHeader } from './SphereHeader';
import { getNewsSelector } from './selectors';
import { SphereSettingsScreen } from './settings/SphereSettingsScreen';
import { SphereTools } from './tools/SphereTools';
import { useSphereColor } from './useSphereColor';

const Tab = createBottomTabNavigator<Record<SphereTabsParams['screen'], SphereRouteParams>>();

type SphereTab = {
  name: SphereTabsParams['screen'];
  screen: FunctionComponent<ScreenProps<SphereRouteParams>>;
  /** The key of its label, which is its title too until the screen sets another. */
  label: string;
  icon: IconName;
};

const TABS: SphereTab[] = [
  { name: 'Messages', screen: Messages, label: 'messages', icon: 'post' },
  { name: 'Members', screen: MemberList, label: 'sphereNav-just-members', icon: 'members' },
  { name: 'Tools', screen: SphereTools, label: 'sphereTools-menu', icon: 'tools-box' },
  { name: 'Settings', screen: SphereSettingsScreen, label: 'accountNav-parameters', icon: 'cog-o' },
];

export function SphereBottomTab({ route }: ScreenProps<SphereTabsParams>) {
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { goBack } = useNavigation();
  const { externalId } = route.params.params;
  const color = useSphereColor(externalId);
  useCharter(externalId);
  const load = useCallback(() => dispatch(loadSphere(externalId)), [dispatch, externalId]);
  useApiEffect(load, { onFirstRender: true, onActiveState: true });
  const selectNews = (state: RootState) => getNewsSelector(state, { externalId });

  return (
    <Tab.Navigator
      backBehavior="initialRoute"
      initialRouteName="Messages"
      screenOptions={tabBar(color, {
        header: ({ options, route }) => (
          <SphereHeader options={options as HeaderOptions} route={route} />
        ),
        headerLeft: () => <HeaderLeft icon="chevron-left" action={goBack} />,
      })}
    >
      {TABS.map(({ name, screen, label, icon }) => (
        <Tab.Screen
          key={name}
          name={name}
          component={screen}
          initialParams={{ externalId }}
          options={{
            title: t(label),
            tabBarLabel: t(label),
            tabBarIcon: ({ color }) => <KvIcon name={icon} size={22} color={color as string} />,
            tabBarAccessibilityLabel: t(label),
            ...(name === 'Messages' && {
              tabBarButton: (props) => <CountedTabButton {...props} selectCount={selectNews} />,
            }),
          }}
        />
      ))}
    </Tab.Navigator>
  );
}
