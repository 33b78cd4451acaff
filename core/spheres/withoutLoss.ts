import { type ApiCallAction, redirect } from '../api/requestActions';
import { catchUpAfterLoss } from '../store/reachability';

/** Fetches what a live event is about. Nobody asks for it again: when the answer gets lost, what is open catches up. */
export const withoutLoss = (request: ApiCallAction): ApiCallAction => ({
  ...request,
  types: {
    ...request.types,
    noConnection: [request.types?.noConnection ?? [], redirect(catchUpAfterLoss)].flat(),
  },
});
