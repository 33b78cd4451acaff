import type { LiveEvent, LossReport } from '../api/liveUpdates';
import type { Dispatchable } from '../api/requestActions';
import { getNews, getNotifications, getSummary } from '../orgs/summary';
import { loggedOutAsync } from '../session/signOut';
import { managePush as managePostPush } from '../spheres/posts/requests';
import { managePush as manageCommentPush } from '../thread/comments/requests';

export const mqttError = (report: LossReport) => ({ type: 'MQTT_ERROR', payload: report });
export const mqttSuccess = () => ({ type: 'MQTT_SUCCESS' });

/** What the app does when something happens elsewhere on the platform. */
export function manage({ event, data }: LiveEvent): Dispatchable | undefined {
  switch (event) {
    case 'read':
      return getNews();
    case 'notifications':
      return getNotifications();
    case 'addTrune':
    case 'updateTrune':
    case 'removeTrune':
      return data.parentId ? manageCommentPush(event, data) : managePostPush(event, data);
    case 'addMember':
      return data.externalId ? getSummary(false) : undefined;
    case 'deconnect':
      return loggedOutAsync({ byPlatform: true });
    default:
      return { type: 'PUSH_RECEIVE' };
  }
}
