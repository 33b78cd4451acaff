type ValueOf<Table> = Table[keyof Table];

export const VERSION = '1.0.0';

export const Role = {
  MODERATOR: 'moderator',
  NONE: 'none',
  PARTICIPANT: 'participant',
  VISITOR: 'visitor',
} as const;
export type Role = ValueOf<typeof Role>;

export const Affiliation = {
  NONE: 'none',
  MEMBER: 'member',
  ADMIN: 'admin',
  OUTCAST: 'outcast',
  OWNER: 'owner',
} as const;
export type Affiliation = ValueOf<typeof Affiliation>;

/** What the user may do with a discussion. */
export const DiscussionRight = {
  UPDATE: 'UPDATE',
  DESTROY: 'DESTROY',
  LEAVE_PERMANENTLY: 'LEAVE_PERMANENTLY',
} as const;
export type DiscussionRight = ValueOf<typeof DiscussionRight>;

export const XmppErrorType = {
  AUTH: 'auth',
  CANCEL: 'cancel',
  MODIFY: 'modify',
  WAIT: 'wait',
} as const;

export const XmppErrorMessage = {
  BAD_REQUEST: 'bad-request',
  CONFLICT: 'conflict',
  FORBIDDEN: 'forbidden',
  ITEM_NOT_FOUND: 'item-not-found',
  JID_MALFORMED: 'jid-malformed',
  NOT_ACCEPTABLE: 'not-acceptable',
  NOT_ALLOWED: 'not-allowed',
  NOT_AUTHORIZED: 'not-authorized',
  REGISTRATION_REQUIRED: 'registration-required',
  SERVICE_UNAVAILABLE: 'service-unavailable',
  SUBSCRIPTION_REQUIRED: 'subscription-required',
} as const;

/** Markers that the platform's clients write into the reason of an invitation. */
export const CustomReason = {
  INVITATION: 'INVITATION',
  REQUEST_TO_LEAVE_ROOM: 'REQUEST_TO_LEAVE_ROOM',
} as const;

/** The transport reports the same numbers. */
export const ConnectionStatus = {
  ERROR: 0,
  CONNECTING: 1,
  CONNFAIL: 2,
  AUTHENTICATING: 3,
  AUTHFAIL: 4,
  CONNECTED: 5,
  DISCONNECTED: 6,
  DISCONNECTING: 7,
  ATTACHED: 8,
  REDIRECT: 9,
  CONNTIMEOUT: 10,
  BINDREQUIRED: 11,
  ATTACHFAIL: 12,
} as const;

/** The condition of a session that was ended because its server didn't answer. */
export const UNANSWERED = 'connection-timeout';

export const LogLevel = { ERROR: 0, WARN: 1, INFO: 2, DEBUG: 3, TRACE: 4 } as const;
export type LogLevel = ValueOf<typeof LogLevel>;

/** The id of a live message to which the room gave none. */
export const NO_MESSAGE_ID = '0';
