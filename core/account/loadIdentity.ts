import { loadProfile } from '../profiles/requests';
import { accountActions, selectLogin } from '../session/account';
import type { RootState } from '../store/rootReducer';
import type { AppDispatch } from '../store/store';

/** Loads who the user is. After some ways of signing in, only the account's answer names the login. */
export function loadIdentity() {
  return async (dispatch: AppDispatch, getState: () => RootState) => {
    const account = dispatch(accountActions.getMe());
    if (!selectLogin(getState())) await account;
    const login = selectLogin(getState());
    if (login) dispatch(loadProfile({ login }));
  };
}
