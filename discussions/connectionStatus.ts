import { discoverInfos, storeDiscoFeatures } from './account/discovery';
import { retrieveBookmarks } from './account/favorites';
import { handleMobileConnect } from './account/push';
import { ConnectionStatus, UNANSWERED } from './constants';
import { discoverUploadInfos } from './messages/upload';
import { broadcastPresence } from './people/presence';
import { publishPublicVCard } from './people/vCards';
import type { Session } from './session';

export function handleStatus(session: Session, status: number, condition?: string) {
  const { callbacks } = session.options;
  session.logger.info('INFO', `Connection status: ${status} - condition: ${condition ?? 'n/a'}`);
  switch (status) {
    case ConnectionStatus.CONNECTED:
      callbacks.onConnectionStatus_Connected?.();
      return session.run('client', postConnect(session));
    case ConnectionStatus.ATTACHED:
      return session.run('client', postConnect(session));
    case ConnectionStatus.CONNFAIL:
      return callbacks.onConnectionStatus_Failed?.(condition ?? '');
    case ConnectionStatus.CONNTIMEOUT:
      return callbacks.onConnectionStatus_Timeout?.();
    case ConnectionStatus.DISCONNECTED:
      return condition && callbacks.onConnectionStatus_Disconnected
        ? callbacks.onConnectionStatus_Disconnected(condition)
        : callbacks.onConnectionStatus_DisconnectedGracefully?.();
  }
}

/** Should the session end meanwhile, the remaining steps send nothing and tell nobody. */
async function postConnect(session: Session) {
  handleMobileConnect(session);
  const ofServer = await discoverInfos(session, session.domain);
  storeDiscoFeatures(session, ofServer?.features ?? []);
  const ofRooms = await discoverInfos(session, session.services.muc);
  storeDiscoFeatures(session, ofRooms?.features ?? []);
  discoverUploadInfos(session);
  if (session.features.bookmarks.enabled) retrieveBookmarks(session);
  const ofAccount = await discoverInfos(session, session.bareJid);
  if (!session.isOpen) return;
  if (!ofServer && !ofRooms && !ofAccount) return session.end(UNANSWERED);

  publishPublicVCard(session, () => broadcastPresence(session, ofAccount?.features ?? []));
  session.callbacks.onConnect?.();
  session.callbacks.onConnectionStatus_Attached?.();
}
