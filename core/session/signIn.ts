import type { UnknownAction } from '@reduxjs/toolkit';
import type { StoreTools } from '../api/requestActions';
import { atMost } from './atMost';
import { messagingActions, selectFcmToken } from './messaging';
import { oauth, type Provider } from './oauth';
import { purgatoryActions } from './purgatory';
import { type LoginResult, RestApi, type SignUpFields } from './restApi';
import { announcedFactor, isMfaActivated, listsFactor, MFATypes } from './secondFactor';
import { sessionActions } from './sessionActions';
import { currentEpoch, SessionOver, sessionEnded } from './sessionEpoch';
import { forgetUser, PATIENCE_MS } from './signOut';

export type Credentials = { login: string; password: string };
export type LdapCredentials = { providerLogin: string; password: string; providerExtra: string };
export type SecondFactor = { code: string; data: LoginResult };
export type PasswordRenewal = {
  oldPassword: string;
  newPassword: string;
  confirmPassword: string;
  token: string;
};

type SignInTools = StoreTools & { signal: AbortSignal };

/**
 * Begins a sign-in. The result opens its session, in a store that holds nothing of another user; a
 * sign-out in between ends the sign-in as well, and so does who cancels it.
 */
function begin({ dispatch, signal }: SignInTools) {
  const epoch = currentEpoch();
  return (sessionStart: UnknownAction) => {
    if (epoch !== currentEpoch() || signal.aborted) throw new SessionOver();
    // Whatever the session's record says: it may have been damaged.
    sessionEnded();
    forgetUser(dispatch);
    dispatch(sessionStart);
  };
}

const storedPushToken = ({ getState }: StoreTools) =>
  selectFcmToken(getState() as Parameters<typeof selectFcmToken>[0]);

function registerDevice(tools: StoreTools) {
  const fcmToken = storedPushToken(tools);
  const registration = tools.dispatch(messagingActions.deviceRegisteredAsync({ fcmToken }));
  return atMost(PATIENCE_MS, registration as Promise<unknown>);
}

const checkAdmission = ({ dispatch }: StoreTools) =>
  dispatch(purgatoryActions.rootPurgatoryPassCheckedAsync());

/** Ends with the answer when it asks for a second factor, else with an open session. */
export async function signInWithPassword(credentials: Credentials, tools: SignInTools) {
  const openSession = begin(tools);
  const answer = await RestApi.person.login(credentials);
  if (isMfaActivated(answer)) return answer;
  openSession(sessionActions.loginSucceed(answer));
  await registerDevice(tools);
  checkAdmission(tools);
}

export async function signInWithLdap(credentials: LdapCredentials, tools: SignInTools) {
  const { providerLogin, password, providerExtra } = credentials;
  const openSession = begin(tools);
  const answer = await RestApi.auth.ldap({
    login: providerLogin,
    password,
    orgExtId: providerExtra,
  });
  if (isMfaActivated(answer)) return answer;
  // Without its login a session can't be renewed, and the directory's login is another one.
  const login = answer.login || (await RestApi.me.get(answer.auth_token)).login;
  openSession(sessionActions.loginLdapSucceed({ ...answer, login, providerLogin, providerExtra }));
  await registerDevice(tools);
  await checkAdmission(tools);
}

export async function signUp(fields: SignUpFields, tools: SignInTools) {
  const openSession = begin(tools);
  await RestApi.person.create(fields);
  const { login, password } = fields;
  const answer = await RestApi.person.login({ login, password });
  openSession(sessionActions.loginSucceed(answer));
  await registerDevice(tools);
  checkAdmission(tools);
}

export async function signInWithCode({ code, data }: SecondFactor, tools: SignInTools) {
  tools.dispatch(sessionActions.errorCleared());
  const openSession = begin(tools);
  const answer = await sendCode(code, data);
  if (!answer) throw new Error('Failed to authenticate');
  openSession(sessionActions.loginSucceed(answer));
  checkAdmission(tools);
  if (storedPushToken(tools)) registerDevice(tools);
  return answer;
}

/** With both kinds active, the code belongs to the kind that the dialog has asked for. */
async function sendCode(code: string, data: LoginResult) {
  const { token } = data;
  if (!token) return null;
  const isTotp = listsFactor(data, MFATypes.TOTP);
  const isOtpTel = listsFactor(data, MFATypes.OTPTEL);
  const only = isTotp && isOtpTel ? announcedFactor(data) : null;
  let answer: LoginResult | null = null;
  if (isTotp && only !== MFATypes.OTPTEL) answer = await RestApi.totp.authenticate({ code, token });
  if (isOtpTel && only !== MFATypes.TOTP) {
    answer = await RestApi.otptel.authenticate({ otp: code, token });
  }
  return answer;
}

export async function signInWithProvider(provider: Provider, tools: SignInTools) {
  const openSession = begin(tools);
  const authResult = await oauth.authorize(provider);
  openSession(sessionActions.oauthAuthorized({ authResult, type: provider }));
  await registerDevice(tools);
  await checkAdmission(tools);
}

export async function renewPassword(renewal: PasswordRenewal) {
  const { oldPassword: currentPassword, ...rest } = renewal;
  await RestApi.password.update({ currentPassword, ...rest });
}
