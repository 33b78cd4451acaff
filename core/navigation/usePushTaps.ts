import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { recordError } from '../device/crashReports';
import { push } from '../device/notifications/push';
import type { PushMessage } from '../device/notifications/pushService';
import { useAppStore } from '../store/hooks';
import type { RootState } from '../store/store';
import { type Opener, openRoute } from '../ui/routes/openRoute';

/**
 * One tap opens one screen, however many signed-in stacks listen: each new one is also told again
 * which message opened the app.
 */
const handledIds = new Set<string>();

type Target = { screen: string; params: object };

/** The thread of that post, or its sphere when the message doesn't name one. */
function thread(externalId: string, id = ''): Target {
  const truneId = Number.parseInt(id, 10);
  if (!truneId) {
    return { screen: 'SphereBottomTab', params: { screen: 'Messages', params: { externalId } } };
  }
  return { screen: 'Thread', params: { externalId, truneId, routeKey: String(truneId) } };
}

/** What a tapped message is about, as a route of the signed-in stack. */
export function targetOf({ data }: PushMessage, state: Pick<RootState, 'spheres'>): Target | null {
  const { category, externalId = '', truneId, parentId } = data ?? {};
  if (category === 'invitation') {
    return { screen: 'HomeBottomTab', params: { screen: 'Invitations' } };
  }
  if (!state.spheres.allIds.includes(externalId)) return null;
  if (category === 'newcomment') return thread(externalId, parentId);
  const isPost = category === 'newmessage' || category === 'newmessage_anonymous';
  return isPost ? thread(externalId, truneId) : null;
}

/** Leads from a tapped push message to its screen, while a signed-in stack is shown. */
export function useFirebaseMessagingListener() {
  const navigation = useNavigation();
  const store = useAppStore();

  useEffect(() => {
    const route = (message: PushMessage | null) => {
      if (!message?.data || handledIds.has(message.id)) return;
      handledIds.add(message.id);
      const target = targetOf(message, store.getState());
      if (target) openRoute(navigation as Opener, 'Online', target);
    };
    push.getOpeningMessage().then(route, (failure) => {
      recordError('FCM', failure, { key: 'FCM INITIAL NOTIFICATION ERROR' });
    });
    return push.onTapped(route);
  }, [navigation, store]);
}
