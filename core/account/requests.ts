import { type StoredError, toStoredError } from '../api/errors';
import { accountV2Actions } from '../session/accountV2';
import type { AppDispatch } from '../store/store';

/** The record's actions fail with {error}, but for those whose session is over. */
const failureOf = (rejection: unknown) =>
  (rejection as { error?: StoredError }).error ?? toStoredError(rejection);

let newest: { abort: () => void; failure: Promise<StoredError | undefined> } | undefined;

/**
 * Loads the account's settings, and ends with the failure if there was one. An earlier load is
 * given up, for its answer may be older than a change: whoever waits for it waits for this one.
 */
export function loadAccount() {
  return (dispatch: AppDispatch) => {
    newest?.abort();
    const request = dispatch(accountV2Actions.accountGet());
    const failure: Promise<StoredError | undefined> = request.unwrap().then(
      () => undefined,
      (rejection) => (newest?.failure === failure ? failureOf(rejection) : newest?.failure),
    );
    newest = { abort: request.abort, failure };
    return failure;
  };
}

type Actions = typeof accountV2Actions;
type ChangeName = Exclude<keyof Actions, 'accountGet'>;

/** Sends one of the record's changes, and throws its failure. */
export function changeAccount<Name extends ChangeName>(
  name: Name,
  ...[change]: Parameters<Actions[Name]>
) {
  return async (dispatch: AppDispatch) => {
    const action = accountV2Actions[name] as Actions['verificationEmailResent'];
    try {
      await dispatch(action(change as never)).unwrap();
    } catch (rejection) {
      throw failureOf(rejection);
    }
  };
}
