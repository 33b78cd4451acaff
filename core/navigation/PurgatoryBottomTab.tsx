import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { PurgatoryAccess } from '../auth/admission/PurgatoryAccess';
import { useConfigContext } from '../config/ConfigProvider';
import { useCustomComponentsContext } from '../config/CustomComponentsProvider';
import { useTranslationContext } from '../i18n/TranslationProvider';
import type { HeaderOptions } from '../ui/headers/headerOptions';
import { KvIcon } from '../ui/KvIcon';
import { tabBar } from '../ui/routes/tabBar';
import { PurgatoryAccountTab } from './PurgatoryAccountTab';
import { PurgatoryHeader } from './PurgatoryHeader';

const Tab = createBottomTabNavigator();

export function PurgatoryBottomTab() {
  const { t } = useTranslationContext();
  const { config } = useConfigContext();
  const { components } = useCustomComponentsContext();
  const HomeHeaderTitle = components?.misc?.HomeHeaderTitle;
  return (
    <Tab.Navigator
      initialRouteName="PurgatoryAccess"
      backBehavior="initialRoute"
      screenOptions={tabBar(config.color.primary)}
    >
      <Tab.Screen
        name="PurgatoryAccess"
        component={PurgatoryAccess}
        options={{
          title: t('homePage-my-spheres'),
          tabBarAccessibilityLabel: t('homePage-my-spheres'),
          headerTitle: HomeHeaderTitle && (() => <HomeHeaderTitle />),
          header: ({ options }) => <PurgatoryHeader options={options as HeaderOptions} />,
          tabBarIcon: ({ color }) => <KvIcon name="home-sphere" size={22} color={color} />,
        }}
      />
      <Tab.Screen
        name="PurgatoryAccountTab"
        component={PurgatoryAccountTab}
        options={{
          title: t('homeNav-my-account'),
          tabBarAccessibilityLabel: t('homeNav-my-account'),
          headerShown: false,
          tabBarIcon: ({ color }) => <KvIcon name="account" size={22} color={color} />,
        }}
      />
    </Tab.Navigator>
  );
}
