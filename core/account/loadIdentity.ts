import { loadProfile } from '../profiles/requests';
import { accountActions, selectAccountLogin } from '../session/account';
import type { RootState } from '../store/rootReducer';
import type { AppDispatch } from '../store/store';

/** Loads who the user is. After some ways of signing in, only the account's answer names the login. */
export function loadIdentity() {
  return async (dispatch: AppDispatch, getState: () => RootState) => {
    const account = dispatch(accountActions.getMe());
    if (!selectAccountLogin(getState())) await account;
    const login = selectAccountLogin(getState());
    if (login) dispatch(loadProfile({ login }));
  };
}
