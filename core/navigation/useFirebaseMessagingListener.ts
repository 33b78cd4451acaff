import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { showUnread } from '../chat/toast/toasts';
import { recordError } from '../device/crashReports';
import { push } from '../device/notifications/push';
import type { PushMessage } from '../device/notifications/pushService';
import { keepText } from '../device/storage/keepText';
import { keyValueStore } from '../device/storage/keyValueStore';
import { useTranslationContext } from '../i18n/TranslationProvider';
import { useAppStore } from '../store/hooks';
import type { RootState } from '../store/store';
import { tellOfHome } from '../ui/routes/goHome';
import { type Opener, openRoute } from '../ui/routes/openRoute';
import { typed } from '../ui/routes/typedText';

const KEY = 'HANDLED_PUSHES';
const KEPT = 50;

let handledIds: Set<string> | undefined;

/**
 * One tap opens one screen, however many signed-in stacks listen: each new one is also told again
 * which message opened the app. So is an Android app that the system has ended, at its next start.
 */
function isNew(id: string) {
  handledIds ??= new Set(keyValueStore.get(KEY)?.split('\n'));
  const isFirst = !handledIds.delete(id);
  handledIds.add(id);
  keepText(KEY, [...handledIds].filter(Boolean).slice(-KEPT).join('\n'));
  return isFirst;
}

/** `stack`: what has a stack of its own is shown in that one. */
type Target = { screen: string; params: object; stack?: string };

/** The thread of that post, or its sphere when the message doesn't name one. */
function thread(externalId: string, id = ''): Target {
  const truneId = Number.parseInt(id, 10);
  if (!truneId) {
    const params = { screen: 'Messages', params: { externalId } };
    return { screen: 'SphereBottomTab', params, stack: externalId };
  }
  return { screen: 'Thread', params: { externalId, truneId, routeKey: String(truneId) } };
}

/** What a tapped message is about, as a route of the signed-in stack. */
export function targetOf({ data }: PushMessage, state: Pick<RootState, 'spheres'>): Target | null {
  const { category, externalId = '', truneId, parentId } = data ?? {};
  // The chat server sends by itself, and knows none of the platform's categories.
  if (!category) return { screen: 'HomeBottomTab', params: { screen: 'Discussions' } };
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
  const { t } = useTranslationContext();
  const navigation = useNavigation();
  const store = useAppStore();

  useEffect(() => {
    const route = (message: PushMessage | null) => {
      if (!message?.data || !isNew(message.id)) return;
      const target = targetOf(message, store.getState());
      if (!target) return;
      const { stack, ...record } = target;
      // While a typed text waits, the app stays where it is.
      const isHeld = target.screen === 'HomeBottomTab' && typed.size > 0;
      if (!isHeld) openRoute(navigation as Opener, 'Online', record, stack);
      else if (message.data.category) tellOfHome(t, 'homeNav-notifications');
      else showUnread(store);
    };
    push.getOpeningMessage().then(route, (failure) => {
      recordError('FCM', failure, { key: 'FCM INITIAL NOTIFICATION ERROR' });
    });
    return push.onTapped(route);
  }, [navigation, store, t]);
}
