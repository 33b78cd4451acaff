import { openInAppBrowser } from '../../device/inAppBrowser';
import { press, useIsPressed } from '../../store/press';
import type { AppDispatch } from '../../store/store';

/** The video meeting of an event, or the room of a sphere. */
export type Meeting = { event_id: number } | { external_id: string };

const pressOf = (meeting: Meeting) => `meeting ${JSON.stringify(meeting)}`;

/** Asks the platform for the meeting's address. Fails unless that is a web page. */
async function callBBB(meeting: Meeting, dispatch: AppDispatch): Promise<string> {
  let address = '';
  let failure: unknown = new Error('cannot-open-link');
  await dispatch({
    url: '/bbb/join',
    method: 'POST',
    params: meeting,
    types: {
      success: (result?: { url?: string }) => () => {
        address = result?.url ?? '';
      },
      error: (refusal: unknown) => () => {
        failure = refusal;
      },
      noConnection: () => () => {
        failure = new Error('no-connexion');
      },
    },
  });
  if (!/^https?:\/\//i.test(address)) throw failure;
  return address;
}

/** Opens the meeting over the app, or says in the banner why not. Dispatch it during the press. */
export const joinMeeting = (meeting: Meeting) => (dispatch: AppDispatch) =>
  press(pressOf(meeting), () => openInAppBrowser(callBBB(meeting, dispatch)));

export const useIsJoining = (meeting: Meeting) => useIsPressed(pressOf(meeting));
