import type { ApiCallAction } from '../../api/requestActions';
import { closeWithSession } from '../../session/sessionClosers';
import type { Thunk } from '../../store/store';

/** Before each further try, and up to twice as long: every phone has heard of the same event. */
const PAUSES_MS = [5_000, 15_000, 60_000];

const waiting = new Map<string, ReturnType<typeof setTimeout>>();

closeWithSession(() => {
  for (const timer of waiting.values()) clearTimeout(timer);
  waiting.clear();
});

/** Fetches what a live event is about. Nobody else asks for it: when it doesn't come, it is asked for again. */
export function withoutLoss(request: ApiCallAction, tries = 0): ApiCallAction {
  const { url, types } = request;
  const askLater = (): Thunk => (dispatch) => {
    const pause = PAUSES_MS[tries];
    if (pause === undefined || waiting.has(url)) return;
    const askAgain = () => {
      waiting.delete(url);
      dispatch(withoutLoss(request, tries + 1));
    };
    waiting.set(url, setTimeout(askAgain, pause * (1 + Math.random())));
  };
  return {
    ...request,
    types: { ...types, noConnection: [types?.noConnection ?? [], askLater].flat() },
  };
}
