import { openInAppBrowser } from '../../device/addresses/inAppBrowser';
import { askPlatform } from '../../store/askPlatform';
import { press, useIsPressed } from '../../store/press';
import type { AppDispatch } from '../../store/store';
import { isWebPage } from '../../ui/links/webAddress';

/** The video meeting of an event, or the room of a sphere. */
export type Meeting = { event_id: number } | { external_id: string };

const pressOf = (meeting: Meeting) => `meeting ${JSON.stringify(meeting)}`;

/** Asks the platform for the meeting's address. Fails unless that is a web page. */
async function callBBB(meeting: Meeting, dispatch: AppDispatch): Promise<string> {
  const answer = await dispatch(
    askPlatform<{ url?: string } | null>({ url: '/bbb/join', method: 'POST', params: meeting }),
  );
  const address = answer?.url ?? '';
  if (!isWebPage(address)) throw new Error('cannot-open-link');
  return address;
}

/** Opens the meeting over the app, or says in the banner why not. Dispatch it during the press. */
export const joinMeeting = (meeting: Meeting) => (dispatch: AppDispatch) =>
  press(pressOf(meeting), () => openInAppBrowser(callBBB(meeting, dispatch)));

export const useIsJoining = (meeting: Meeting) => useIsPressed(pressOf(meeting));
