import type { ApiCallAction } from '../api/requestActions';
import { currentEpoch } from '../session/sessionEpoch';
import type { Thunk } from '../store/store';

const lastOf = new Map<string, Promise<void>>();

/** Sends a press's request once the earlier ones of its name have ended: none is lost, none overtakes. */
export function inTurn(name: string, request: ApiCallAction): Thunk {
  return (dispatch) => {
    const epoch = currentEpoch();
    const turn = Promise.resolve(lastOf.get(name)).then(async () => {
      if (epoch === currentEpoch())
        await dispatch({ ...request, meta: { ...request.meta, press: name } });
      if (lastOf.get(name) === turn) lastOf.delete(name);
    });
    lastOf.set(name, turn);
    return turn;
  };
}
