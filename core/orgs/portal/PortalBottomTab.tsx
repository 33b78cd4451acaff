import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useCallback } from 'react';
import { Calendar } from '../../events/calendar/Calendar';
import { useTranslationContext } from '../../i18n/TranslationProvider';
import { useAppDispatch } from '../../store/hooks';
import { HeaderLeft } from '../../ui/headers/HeaderLeft';
import type { HeaderOptions } from '../../ui/headers/headerOptions';
import { useApiEffect } from '../../ui/hooks/useApiEffect';
import { type IconName, KvIcon } from '../../ui/KvIcon';
import { tabBar } from '../../ui/routes/tabBar';
import { type ScreenProps, useClosing } from '../../ui/routes/useClosing';
import type { PortalTabsParams } from '../openPortal';
import { useCharter } from '../useCharter';
import { useOrgColor } from '../useOrgColor';
import { ArticlesTab } from './ArticlesTab';
import { HomePortal } from './HomePortal';
import { InfoPortal } from './InfoPortal';
import { PortalHeader } from './PortalHeader';
import { loadOrg } from './requests';

type Tabs = 'HomePortal' | 'ArticlesPortal' | 'CalendarPortal' | 'InfoPortal';

const Tab = createBottomTabNavigator<Record<Tabs, { id: number }>>();

/** An organization's portal. */
export function PortalBottomTab({ route }: ScreenProps<PortalTabsParams>) {
  const orgId = Number(route.params.params.id);
  const { t } = useTranslationContext();
  const dispatch = useAppDispatch();
  const { close } = useClosing();
  const color = useOrgColor(orgId);
  useCharter(orgId);

  // Whichever tab it opens on.
  const load = useCallback(() => dispatch(loadOrg(orgId)), [dispatch, orgId]);
  useApiEffect(load, { onFirstRender: true, onActiveState: true }, { component: 'Portal' });

  const tab = (label: string, icon: IconName) => ({
    title: t(label),
    tabBarLabel: t(label),
    tabBarAccessibilityLabel: t(label),
    tabBarIcon: ({ color }: { color: unknown }) => (
      <KvIcon name={icon} size={22} color={color as string} />
    ),
  });

  return (
    <Tab.Navigator
      backBehavior="firstRoute"
      screenOptions={tabBar(color, {
        header: ({ options }) => <PortalHeader options={options as HeaderOptions} orgId={orgId} />,
        headerLeft: () => <HeaderLeft icon="chevron-left" action={close} />,
      })}
    >
      <Tab.Screen name="HomePortal" options={tab('portal', 'org')}>
        {() => <HomePortal orgId={orgId} />}
      </Tab.Screen>
      <Tab.Screen
        name="ArticlesPortal"
        options={{ ...tab('articles', 'article'), headerShown: false }}
      >
        {() => <ArticlesTab orgId={orgId} onLeave={close} />}
      </Tab.Screen>
      <Tab.Screen
        name="CalendarPortal"
        component={Calendar}
        initialParams={{ id: orgId }}
        options={tab('org-calendar', 'calendar')}
      />
      <Tab.Screen name="InfoPortal" options={tab('common-info', 'informations-o')}>
        {() => <InfoPortal orgId={orgId} />}
      </Tab.Screen>
    </Tab.Navigator>
  );
}
