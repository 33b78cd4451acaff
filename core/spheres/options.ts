import type { SphereOption } from '../tables/spheres';

const KEYS = [
  'AGENDA',
  'ALLOW_VISITORS',
  'ARCHIPEL',
  'BOX',
  'BOX_MESSAGES',
  'CRYPTED',
  'CAN_WRITE_PRIORITY_NEWS',
  'DISABLE_NOTIF',
  'EPHEMERAL',
  'EPHEMERAL_TIMESTAMP',
  'EVERYONE_CAN_INVITE',
  'FILE_EXTERNAL_SHARE',
  'FORUM',
  'GALLERY',
  'HIDE_USERS',
  'KANBAN',
  'MAXUSERS',
  'NOTIF_COMMENT',
  'RESTRICTED',
  'RESTRICTED_STAFF',
  'SHOW_HISTORY',
  'SHOW_LIST_MEMBERS',
  'SHOW_WRITE_TRUNE_TEXTAREA',
  'VISIBILITY',
  'VISIOSPHERE',
  'TALVO',
  'WELCOME_MESSAGE',
  'WRITE_BID',
  'WRITE_EVENTS',
  'WRITE_IN_PRIVATE',
  'WRITE_VOTES',
] as const;

export type Setting = (typeof KEYS)[number];

/** The keys of a sphere's options. */
export const Settings = Object.fromEntries(KEYS.map((key) => [key, key])) as {
  [Key in Setting]: Key;
};

export type SphereOptions = Partial<Record<Setting, SphereOption>>;

export const isEnabled = (options: SphereOptions, key: Setting) => options[key]?.enabled === true;
