/** One password for all: this world exists on one machine and ends with the program. */
export const PASSWORD = 'Bonjour-2026';

export type Account = {
  login: string;
  password: string;
  /** What happens to somebody who signs in with it. */
  shows: string;
  /** The code each second factor expects. */
  codes?: { TOTP?: string; OTPtel?: string; U2F?: string };
  isPasswordExpired?: boolean;
  /** Why the platform turns this account away. */
  refusal?: { message: string; data?: unknown };
  /** Known to this organization's directory too, under its own login. */
  directory?: { organization: string; login: string };
  /** Outside the gate until the form is sent, or until a manager lets them in. */
  heldUntil?: 'form' | 'manager';
};

export const accounts: Account[] = [
  { login: 'lea', password: PASSWORD, shows: 'signs in at once; manages the gate organization' },
  { login: 'sam', password: PASSWORD, shows: 'signs in at once; reads English' },
  { login: 'mina', password: PASSWORD, shows: 'is asked how often e-mails may come' },
  {
    login: 'ines',
    password: PASSWORD,
    shows: 'has to renew the password',
    isPasswordExpired: true,
  },
  {
    login: 'tom',
    password: PASSWORD,
    shows: 'needs a code of the authenticator',
    codes: { TOTP: '123456' },
  },
  {
    login: 'nora',
    password: PASSWORD,
    shows: 'needs the code sent to the phone',
    codes: { OTPtel: '654321' },
  },
  {
    login: 'paul',
    password: PASSWORD,
    shows: 'has both second factors',
    codes: { TOTP: '123456', OTPtel: '654321' },
  },
  {
    login: 'otto',
    password: PASSWORD,
    shows: 'needs a security key, which the app cannot read',
    codes: { U2F: '' },
    directory: { organization: 'nivora', login: 'oberg' },
  },
  {
    login: 'lucie',
    password: PASSWORD,
    shows: 'signs in through the directory',
    directory: { organization: 'nivora', login: 'lmarchand' },
  },
  {
    login: 'hugo',
    password: PASSWORD,
    shows: 'is held until the entry form is sent',
    heldUntil: 'form',
  },
  {
    login: 'alba',
    password: PASSWORD,
    shows: 'is held until a manager lets her in',
    heldUntil: 'manager',
  },
  {
    login: 'yann',
    password: PASSWORD,
    shows: 'is blocked for 15 minutes',
    refusal: {
      message: 'msg-blocked-account-s3',
      data: ['mailto:support@nivora.test', 'support@nivora.test', '15 min'],
    },
  },
  {
    login: 'rosa',
    password: PASSWORD,
    shows: 'is blocked by the support',
    refusal: {
      message: 'msg-manually-blocked-account-s2',
      data: ['mailto:support@nivora.test', 'support@nivora.test'],
    },
  },
  {
    login: 'emil',
    password: PASSWORD,
    shows: 'has not activated the account',
    refusal: { message: 'account-not-activated' },
  },
  {
    login: 'gwen',
    password: PASSWORD,
    shows: 'belongs to another platform',
    refusal: { message: 'not-gate-access' },
  },
];

/** An invitation that nobody has taken yet: the last part of its link signs somebody up. */
export const INVITATION_TOKEN = 'bienvenue-2026';
/** The same into a sphere, which doesn't open the gate: its guest waits for a manager. */
export const SPHERE_INVITATION_TOKEN = 'logement-2026';
/** Confirms the deletion of an account. */
export const DELETION_CODE = '246810';

const describe = ({ login, shows, codes, directory }: Account) => {
  const details = [
    codes?.TOTP && `authenticator ${codes.TOTP}`,
    codes?.OTPtel && `phone ${codes.OTPtel}`,
    directory && `organization ${directory.organization}, login ${directory.login}`,
  ].filter(Boolean);
  return `  ${login.padEnd(6)} ${shows}${details.length ? ` (${details.join(', ')})` : ''}`;
};

/** The accounts as people read them in a terminal. */
export const accountList = () =>
  [
    `Demo accounts, all with the password ${PASSWORD}:`,
    ...accounts.map(describe),
    '  The identity provider asks who you are instead.',
  ].join('\n');
