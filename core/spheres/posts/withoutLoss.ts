import type { ApiCallAction } from '../../api/requestActions';
import { tryLater } from '../../api/tryLater';
import { closeWithSession } from '../../session/sessionClosers';
import type { Thunk } from '../../store/store';

const waiting = new Map<string, ReturnType<typeof tryLater>>();

closeWithSession(() => {
  for (const timer of waiting.values()) clearTimeout(timer);
  waiting.clear();
});

/** Fetches what a live event is about. Nobody else asks for it: when it doesn't come, it is asked for again. */
export function withoutLoss(request: ApiCallAction, tries = 0): ApiCallAction {
  const { url, types } = request;
  const askLater = (): Thunk => (dispatch) => {
    if (waiting.has(url)) return;
    const askAgain = () => {
      waiting.delete(url);
      dispatch(withoutLoss(request, tries + 1));
    };
    const timer = tryLater(tries, askAgain);
    if (timer) waiting.set(url, timer);
  };
  return {
    ...request,
    types: { ...types, noConnection: [types?.noConnection ?? [], askLater].flat() },
  };
}
