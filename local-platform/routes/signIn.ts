/*
 * Signs people in and up, checks second codes and renews expired passwords. Both password routes
 * find an account and hand it to enter, which refuses, opens a session or leaves the sign-in
 * waiting under a token. The code and password routes find the account again by that token.
 * Accounts live in a list of this module and people in the shared world, so signing up has to add
 * to both.
 */
import { randomUUID } from 'node:crypto';
import { type Account, accounts } from '../accounts.ts';
import { type Routes, refuse } from '../call.ts';
import { endSession, openSession, renewByToken } from '../sessions.ts';
import { type Person, seeded, world } from '../world.ts';
import { findByToken, takeInvitation } from './invitations.ts';

/**
 * The accounts are cloned so that new passwords and sign-ups don't alter the imported list.
 */
const signIn = seeded(() => ({
  accounts: structuredClone(accounts),
  /** Tokens of sign-ins that wait for a code, and of refusals that ask for a new password. */
  pending: new Map<string, Account>(),
}));

export const findAccount = (login: string) =>
  signIn.accounts.find((account) => account.login === login);

/**
 * Stores the account object itself, not a copy; a password changed through the token is therefore
 * the one checked at the next sign-in.
 */
const wait = (account: Account) => {
  const token = randomUUID();
  signIn.pending.set(token, account);
  return token;
};

const findPending = (token: string) => signIn.pending.get(token) ?? refuse('token-is-invalid');

/**
 * The three flags are false because no code is due any more, while `MFA_activated` still lists the
 * kinds the account has.
 */
const session = ({ login, codes = {} }: Account) => {
  const { token, expires } = openSession(login);
  return {
    login,
    auth_token: token,
    expirationTimestamp: expires,
    MFA_activated: Object.keys(codes),
    TOTP_verif: false,
    OTPtel_verif: false,
    U2F_verif: false,
  };
};

/** A session, or the announcement of the code that is still due. */
function enter(account: Account) {
  // The order matters: a refused account gets no token, and an expired password must be replaced
  // before any code is asked for. The refusal for an expired password carries the token that POST
  // /password/update needs.
  const { login, codes, refusal, isPasswordExpired } = account;
  if (refusal) refuse(refusal.message, refusal.data);
  if (isPasswordExpired) refuse('password-expired', { login, token: wait(account) });
  if (!codes) return session(account);
  return {
    login,
    MFA_activated: Object.keys(codes),
    TOTP_verif: 'TOTP' in codes,
    OTPtel_verif: 'OTPtel' in codes,
    U2F_verif: 'U2F' in codes,
    token: wait(account),
  };
}

/**
 * An account without this kind of code gets the same refusal as a wrong code. The token stays
 * pending after a failure, so another try is possible.
 */
function checkCode(kind: 'TOTP' | 'OTPtel', code: unknown, token: string) {
  const account = findPending(token);
  if (!account.codes?.[kind] || account.codes[kind] !== code) refuse('bad-otp');
  return session(account);
}

/**
 * The app receives the same pattern that isStrong tests, which keeps both in step. It wants a
 * digit, a capital from A to Z and twelve characters: 'Bonjour2024' has eleven and fails,
 * 'Bonjour2024!' passes. `minLength` repeats the twelve and must change with it.
 */
const POLICY = {
  regex: true,
  html5Pattern: '(?=.*\\d)(?=.*[A-Z]).{12,}',
  constraintMasks: [1, 2],
  minLength: 12,
};

const isStrong = (password: string) => new RegExp(POLICY.html5Pattern).test(password);

/**
 * Letters with accents are refused, because \w covers only unaccented ones, digits and the
 * underscore. Duplicates are sought among all people.
 */
export function checkNewLogin(login: string) {
  if (login.length < 3) refuse('valengine-login-too-short');
  if (!/^[\w.@-]+$/.test(login)) refuse('valengine-no-special-char-login');
  if (world.people.some((person) => person.login === login)) refuse('duplicated-login');
}

type NewAccount = {
  /**
   * Here `fname` is the first name and `sname` the last, the reverse of shortRecord in the
   * profiles.
   */
  fname: string;
  sname: string;
  login: string;
  password: string;
  locale: Person['language'];
  email?: string;
  token?: string;
};

/**
 * All checks and the lookup of the invitation come before the first push, so a refused sign-up
 * leaves no account without its person.
 */
function create({ fname, sname, login, password, locale, email, token }: NewAccount) {
  checkNewLogin(login);
  if (!isStrong(password)) refuse('error-password-not-valid');
  if (email && world.people.some((person) => person.email === email)) refuse('duplicated-email');
  const invitation = token ? findByToken(token) : undefined;
  // Without an invitation the account is held until 'form', with one to a sphere until 'manager',
  // and with any other it isn't held.
  const heldUntil = invitation ? (invitation.sphere ? 'manager' : undefined) : 'form';
  signIn.accounts.push({ login, password, shows: 'signed up', heldUntil });
  world.people.push({
    login,
    external_id: `person-${login}`,
    firstname: fname,
    lastname: sname,
    gender: 'NO_GENDER',
    language: locale,
    bio: '',
    avatar: '',
    email: email ?? '',
    notices: ['FILL_NOTIF'],
  });
  // Done last, when the account and the person both exist.
  if (invitation) takeInvitation(invitation, login);
}

export const signInRoutes: Routes = {
  'POST /person/login': ({ body }) => {
    const fields = body as Record<'signin-login' | 'signin-password', string>;
    const account = findAccount(fields['signin-login']);
    // An unknown login and a wrong password give the same answer.
    if (!account || account.password !== fields['signin-password']) refuse('msg-bad-login-passwd');
    return enter(account);
  },

  'POST /auth/ldap': ({ body }) => {
    const { login, password, orgExtId } = body as Record<'login' | 'password' | 'orgExtId', string>;
    // The directory's login counts only together with its organization, and may differ from the
    // account's own login, which the session uses.
    const account = signIn.accounts.find(
      ({ directory }) => directory?.organization === orgExtId && directory.login === login,
    );
    if (!account || account.password !== password) refuse('msg-bad-login-passwd-ldap');
    return enter(account);
  },

  'POST /totp/authenticate': ({ body }) => {
    const { code, token } = body as { code: string; token: string };
    return checkCode('TOTP', code, token);
  },

  'POST /otptel/authenticate': ({ body }) => {
    const { otp, token } = body as { otp: string; token: string };
    return checkCode('OTPtel', otp, token);
  },

  'POST /person/statusAuthByToken': ({ body }) => {
    const { auth_token, login } = body as { auth_token: string; login: string };
    const renewed = renewByToken(auth_token, login);
    // A session that can't be renewed is an ordinary answer here, not a refusal.
    if (!renewed) return { isConnected: false };
    return {
      isConnected: true,
      auth_token: renewed.token,
      expirationTimestamp: renewed.expires,
    };
  },

  'POST /person/logoff': ({ token }) => endSession(token),

  'POST /person/create': ({ body }) => create(body as NewAccount),

  'GET /cyberpassword/global': () => ({ cyberPassword: POLICY }),

  'POST /password/update': ({ body }) => {
    const { current_password, password, password_confirm, token } = body as Record<string, string>;
    // Only a pending token leads to the account, so this works after a sign-in has been put on
    // hold by enter.
    const account = findPending(token ?? '');
    if (account.password !== current_password) refuse('error-invalid-current-password');
    if (!password || !isStrong(password)) refuse('error-password-not-valid');
    if (password !== password_confirm) refuse('error-passwords-1-2-differents');
    if (password === current_password) refuse('error-password-already-used');
    // Clearing the flag as well lets the next sign-in get past enter. No session is opened here,
    // so the person signs in again with the new password.
    account.password = password;
    account.isPasswordExpired = false;
    // The token has served its purpose and can't be used for a second change.
    signIn.pending.delete(token ?? '');
  },

  'POST /workflow/request_org_join': () => true,
};
