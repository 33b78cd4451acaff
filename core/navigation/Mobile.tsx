import { useEffect } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { ChatToastHost } from '../chat/toast/ChatToastHost';
import type { RoutingInstrumentation } from '../device/crashReports';
import { useRefusedInvitations } from '../home/useRefusedInvitations';
import { useAppStore } from '../store/hooks';
import { keepPickedFilesTidy } from '../store/pickedFiles';
import { DropDownHolder } from '../ui/dialogs/DropDownHolder';
import { DropDownHost } from '../ui/dialogs/DropDownHost';
import { useRefusedWrites } from '../ui/dialogs/useRefusedWrites';
import { keepAppBadge } from './appBadge';
import { navigationRef } from './navigationRef';
import { RootNav } from './RootNav';
import { ScreensBoundary } from './ScreensBoundary';
import { useAdmission, useAppMonitoring, useDeepLinking, usePruning } from './startServices';
import { useFirebaseMessaging } from './useFirebaseMessaging';
import { useMqttMessaging } from './useMqttMessaging';

/** The app's one view, and where its services start. */
export function Mobile({
  routingInstrumentation,
}: {
  routingInstrumentation: RoutingInstrumentation;
}) {
  useFirebaseMessaging();
  useAppMonitoring();
  useAdmission();
  usePruning();
  useMqttMessaging();
  useDeepLinking();
  useRefusedWrites();
  useRefusedInvitations();
  const store = useAppStore();
  useEffect(() => keepPickedFilesTidy(store), [store]);
  useEffect(() => keepAppBadge(store), [store]);

  return (
    <GestureHandlerRootView style={styles.app}>
      <SafeAreaProvider initialMetrics={initialWindowMetrics}>
        <StatusBar barStyle="dark-content" />
        <View style={styles.app}>
          <ScreensBoundary>
            <RootNav routingInstrumentation={routingInstrumentation} />
          </ScreensBoundary>
        </View>
        <ChatToastHost navigation={navigationRef} />
        <DropDownHost ref={(host) => DropDownHolder.setDropDown(host)} />
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ app: { flex: 1 } });
