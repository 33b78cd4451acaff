/*
 * Serves the signed-in person's own account: identity, e-mail addresses, notification frequencies,
 * notices and deletion. Most of these handlers work through `settingsOf`, which keeps one record
 * per login in `account` and creates it on first use, so even a GET can add state. It hands out
 * the stored record itself, and handlers change it in place. Names, gender and notices sit on the
 * person instead, while the password and the refusal sit on the account that `findAccount` gives.
 */
import { DELETION_CODE } from '../accounts.ts';
import { type Routes, refuse } from '../call.ts';
import { endSessionsOf } from '../sessions.ts';
import { fullName, type Person, remove, renamePerson, seeded } from '../world.ts';
import { checkNewLogin, findAccount } from './signIn.ts';

type Email = { id: number; email: string; status: 'PRIMARY' | 'ACCEPTED' | 'PENDING' };
type Settings = {
  emails: Email[];
  summary: string;
  frequency: string;
  aliases: string[];
  /** Absent for those who don't have the choice. */
  anonymous?: boolean;
};

type Identity = Partial<Person> & { anonymous?: boolean };

const leasSettings = (): Settings => ({
  emails: [
    { id: 1, email: 'lea@nivora.test', status: 'PRIMARY' },
    { id: 2, email: 'lea@lisbonne.test', status: 'ACCEPTED' },
    { id: 3, email: 'lea.moreau@courrier.test', status: 'PENDING' },
  ],
  summary: 'W',
  frequency: '10',
  aliases: ['lea.moreau', 'lmoreau'],
  anonymous: false,
});

/**
 * New e-mail ids start at 100, clear of the seeded 1 to 3, and one counter serves everybody.
 */
const account = seeded(() => ({
  nextId: 100,
  settings: new Map([['lea', leasSettings()]]),
}));

/**
 * Must return the stored object and not a copy: callers push to its lists and assign its fields
 * without writing anything back.
 */
function settingsOf({ login, email }: Person): Settings {
  const known = account.settings.get(login);
  if (known) return known;
  // A person without an address starts with an empty list, so there may be no primary at all.
  // Otherwise the known address becomes the primary.
  const emails: Email[] = email ? [{ id: account.nextId++, email, status: 'PRIMARY' }] : [];
  // Worked out once, when the record is made: somebody still held gets `undefined`, which JSON
  // leaves out of the answer, and others start at `false`.
  const anonymous = findAccount(login)?.heldUntil ? undefined : false;
  const settings = { emails, summary: 'W', frequency: '10', aliases: [], anonymous };
  account.settings.set(login, settings);
  return settings;
}

const checkPassword = (me: Person, password: unknown) => {
  if (findAccount(me.login)?.password !== password) refuse('bad-password');
};

/**
 * A missing or non-numeric id becomes NaN, which equals no id, so it ends in the same refusal as
 * an unknown one.
 */
const findEmail = (me: Person, id?: string) =>
  settingsOf(me).emails.find((email) => email.id === Number(id)) ?? refuse('error-doesnt-exist');

function changeLogin(me: Person, login: string) {
  checkNewLogin(login);
  const former = me.login;
  renamePerson(former, login);
  // A former alias taken back as the login leaves the aliases, and the login just given up joins
  // them.
  const { aliases } = settingsOf(me);
  remove(aliases, login);
  aliases.push(former);
}

/** The keys under which the two frequencies of e-mails are saved. */
const FREQUENCIES = { '2': 'summary', '10': 'frequency' } as const;

export const accountRoutes: Routes = {
  'GET /me': ({ me }) => ({
    login: me.login,
    external_id: me.external_id,
    complete_name: fullName(me),
    // The app reads the first name in `sname` and the last name in `fname`.
    sname: me.firstname,
    fname: me.lastname,
    bio: me.bio,
    avatar: me.avatar,
    trunies: 0,
    emails: settingsOf(me).emails,
    isVerified: false,
    features: [],
  }),

  'GET /me/account': ({ me }) => {
    const { emails, summary, frequency, aliases, anonymous } = settingsOf(me);
    return {
      identifier: { primary: me.login, aliases },
      identity: { firstname: me.firstname, lastname: me.lastname, gender: me.gender, anonymous },
      contact: { emails, phones: [] },
      preferences: { language: me.language, timezone: null, root_page_view: 'HORIZONTAL' },
      notifications: { summary, frequency },
      provider: Boolean(findAccount(me.login)?.directory),
      provider_with_full_sync: false,
    };
  },

  'PUT /me/identity': ({ me, body }) => {
    const { firstname, lastname, gender, login, anonymous } = body as Identity;
    const settings = settingsOf(me);
    if (login !== undefined && login !== me.login) changeLogin(me, login);
    // `??` keeps the saved value when the field is absent, yet lets an explicit `false` through,
    // which `||` would not.
    settings.anonymous = anonymous ?? settings.anonymous;
    Object.assign(me, {
      firstname: firstname ?? me.firstname,
      lastname: lastname ?? me.lastname,
      gender: gender ?? me.gender,
    });
  },

  'POST /me/emails': ({ me, body }) => {
    const { email, password } = body as { email: string; password: string };
    checkPassword(me, password);
    const { emails } = settingsOf(me);
    // Compares with the person's own addresses only, in any status, and by exact spelling.
    if (emails.some((each) => each.email === email)) refuse('duplicated-email');
    const added: Email = { id: account.nextId++, email, status: 'PENDING' };
    emails.push(added);
    return added;
  },

  'PUT /me/emails/:id': ({ me, params, body }) => {
    checkPassword(me, (body as { password: string }).password);
    // Looked up before the loop, so an unknown id is refused while the old primary still stands.
    const primary = findEmail(me, params.id);
    // Demoting first keeps a single primary, and choosing the current primary again simply
    // restores it.
    for (const email of settingsOf(me).emails) {
      if (email.status === 'PRIMARY') email.status = 'ACCEPTED';
    }
    primary.status = 'PRIMARY';
  },

  'DELETE /me/emails/:id': ({ me, params }) =>
    remove(settingsOf(me).emails, findEmail(me, params.id)),

  'POST /person/resend_email_pending': () => true,

  'POST /profile/set_item': ({ me, body }) => {
    const { key, value } = body as { key: keyof typeof FREQUENCIES; value: string };
    // Key '2' writes `summary` and '10' writes `frequency`. Another key stores nothing, but the
    // notice below is dropped all the same.
    if (FREQUENCIES[key]) settingsOf(me)[FREQUENCIES[key]] = value;
    remove(me.notices, 'FILL_NOTIF');
  },

  'GET /me/notices': ({ me }) => me.notices,
  'GET /me/features': () => [],

  'POST /me/account/deletion/ask': () => true,
  'POST /me/account/deletion/confirm': ({ me, body }) => {
    if ((body as { secret: string }).secret !== DELETION_CODE) refuse('bad-account-deletion-totp');
    // The person and the account both stay in place: the account gets a refusal and the person's
    // sessions are ended.
    const deleted = findAccount(me.login);
    if (deleted) deleted.refusal = { message: 'msg-bad-login-passwd' };
    endSessionsOf(me.login);
  },

  'POST /misc/sendSupportMail': () => true,
};
