import type { PayloadAction, UnknownAction } from '@reduxjs/toolkit';
import { createAppSlice } from '../tables/createAppSlice';
import { listOf } from '../tables/entityTable';
import { InvitationStatus as STATUS } from '../tables/invitations';
import { RestApi } from './restApi';
import { withinSession } from './sessionTask';

export const NoticesType = {
  BANNER_READ: 'BANNER_READ',
  DOESNT_SHARETHELOVE: 'DOESNT_SHARETHELOVE',
  FILL_EMAIL: 'FILL_EMAIL',
  FILL_NOTIF: 'FILL_NOTIF',
  FILL_PROFILE: 'FILL_PROFILE',
  INFO_BLOG: 'INFO_BLOG',
  INSTALL_ORBASK: 'INSTALL_ORBASK',
  INTRO_MENTION_AND_DM: 'INTRO_MENTION_AND_DM',
  INTRO_ORG_ADMIN: 'INTRO_ORG_ADMIN',
  INTRO_ORG_ADMIN_MEMBER: 'INTRO_ORG_ADMIN_MEMBER',
  INTRO_ORG_PORTAL: 'INTRO_ORG_PORTAL',
  INTRO_PRIVATE_MESSAGES: 'INTRO_PRIVATE_MESSAGES',
  INTRO_SPHERE: 'INTRO_SPHERE',
  NEWS: 'NEWS',
  NEW_USER: 'NEW_USER',
  ROOT_NEW_ORG: 'ROOT_NEW_ORG',
  SUBMIT_SHORTCUT: 'SUBMIT_SHORTCUT',
  TRUNIES_NEW_ORG: 'TRUNIES_NEW_ORG',
} as const;
export type NoticesType = (typeof NoticesType)[keyof typeof NoticesType];

/** Where a received invitation stands. */
export { STATUS };

/** A request of the user to join an organization or a sphere that nobody has answered yet. */
export type PendingRequestEntity = { id: number | string; [field: string]: unknown };

export type AccountFlags = { invitation: number; suggestion: number; request: number };

/** The signed-in person, with every further field that the platform gives about them. */
export type AccountState = {
  login: string;
  /** Who the person is on the chat service. */
  userId: string | null;
  complete_name: string;
  bio: string;
  trunies: number | null;
  avatar: string | null;
  emails: { email: string }[];
  isVerified: boolean;
  fname: string;
  sname: string;
  flags: AccountFlags;
  totalFlags: number;
  totalNews: number;
  pendingRequests: PendingRequestEntity[];
  features: unknown[];
  notices: NoticesType[];
  external_id: string | null;
  /** The platform has told about the person, however little. */
  isLoaded: boolean;
};

const initialState: AccountState = {
  login: '',
  userId: null,
  complete_name: '',
  bio: '',
  trunies: null,
  avatar: null,
  emails: [],
  isVerified: false,
  fname: '',
  sname: '',
  flags: { invitation: 0, suggestion: 0, request: 0 },
  totalFlags: 0,
  totalNews: 0,
  pendingRequests: [],
  features: [],
  notices: [],
  external_id: null,
  isLoaded: false,
};

const INVITATION_FLAG = 1;

const ofType =
  (...types: string[]) =>
  ({ type }: { type: string }) =>
    types.includes(type);

export const isDecreaseNewsAction = ofType('SPHERE_MARK_READ', 'DECREMENT_NEWS');
export const isRollbackNewsAction = ofType(
  'SPHERE_READ_ROLLBACK',
  'TRUNE_READ_ROLLBACK',
  'TALK_READ_ROLLBACK',
  'TRUNE_DELETE_ROLLBACK',
);
export const isIncrementNewsAction = ofType(
  'MARK_COMMENT_AS_UNREAD_SUCCESS',
  'MARK_MESSAGE_AS_UNREAD_SUCCESS',
);

function setInvitationCount(state: AccountState, count: number) {
  state.flags.invitation = count;
  state.totalFlags = count;
}

type InvitationList = {
  payload: { invitations?: { status: number }[]; pagination?: { total: number } };
  meta?: { currentPage?: number };
};

/** Fields that nobody knows are kept as they came. A list that is missing is an empty one. */
function identityMerged(state: AccountState, identity: Partial<AccountState>): AccountState {
  const fields = Object.entries(identity).map(([name, value]) => {
    const isList = Array.isArray(initialState[name as keyof AccountState]);
    return [name, isList ? listOf(value as unknown[]) : value];
  });
  return {
    ...state,
    ...Object.fromEntries(fields),
    flags: identity.flags ?? state.flags,
    avatar: identity.avatar || null,
    isLoaded: true,
  };
}

const slice = createAppSlice({
  name: 'account',
  initialState,
  reducers: (create) => ({
    setUserId: create.reducer((state, { payload }: PayloadAction<string>) => {
      state.userId = payload;
    }),
    getMe: create.asyncThunk(
      withinSession((_: undefined, accessToken) => RestApi.me.get(accessToken)),
      {
        fulfilled: (state, { payload }) => (payload ? identityMerged(state, payload) : state),
      },
    ),
    getFlags: create.asyncThunk(
      withinSession((_: undefined, accessToken) => RestApi.person.flags.get({ accessToken })),
      {
        fulfilled: (state, { payload }) => {
          const invitations = payload?.flags?.find(({ type }) => type === INVITATION_FLAG);
          setInvitationCount(state, invitations?.total ?? 0);
        },
      },
    ),
    getRequests: create.asyncThunk(
      withinSession((_: undefined, accessToken) => RestApi.me.requests.get({ accessToken })),
      {
        fulfilled: (state, { payload }) => {
          state.pendingRequests = listOf(payload);
        },
      },
    ),
    getNotices: create.asyncThunk(
      withinSession((_: undefined, accessToken) => RestApi.me.notices.get(accessToken)),
      {
        fulfilled: (state, { payload }) => {
          state.notices = listOf(payload);
        },
        rejected: (state, { meta }) => {
          if (!meta.aborted) state.notices = [];
        },
      },
    ),
  }),
  extraReducers: (builder) =>
    builder
      .addCase('auth/loginSucceed', (state, action: UnknownAction) => {
        state.login = (action.payload as { login: string }).login;
      })
      .addCase('SUCCESS_NEWS', (state, action: UnknownAction) => {
        state.totalNews = (action.payload as { total: number }).total;
      })
      .addCase('UPDATE_INVITATIONS_COUNT', (state) => {
        state.flags.invitation = Math.max(0, state.flags.invitation - 1);
        state.totalFlags = Math.max(0, state.totalFlags - 1);
      })
      .addCase('ADD_INVITATIONS', (state, action: UnknownAction) => {
        const { payload, meta } = action as unknown as InvitationList;
        const isCut = (payload.pagination?.total ?? 0) > (payload.invitations?.length ?? 0);
        if (isCut || (meta?.currentPage ?? 1) > 1) return;
        const waiting = (payload.invitations ?? []).filter(
          ({ status }) => status !== STATUS.ACCEPTED,
        );
        setInvitationCount(state, waiting.length);
      })
      .addCase('LOGOUT_SUCCESS', () => initialState)
      .addMatcher(isDecreaseNewsAction, (state, action: UnknownAction) => {
        const { nb } = action.payload as { nb: number };
        state.totalNews = Math.max(0, state.totalNews - nb);
      })
      .addMatcher(isRollbackNewsAction, (state, action: UnknownAction) => {
        state.totalNews += (action.meta as { nb?: number }).nb ?? 0;
      })
      .addMatcher(isIncrementNewsAction, (state) => {
        state.totalNews += 1;
      }),
});

export const account = slice.reducer;
export const accountActions = slice.actions;
export const { setUserId } = slice.actions;

type State = { account: AccountState };

export const selectAccount = ({ account }: State) => account;
export const selectAccountLogin = ({ account }: State) => account.login;
export const selectAvatar = ({ account }: State) => account.avatar;
/** The sign-up sends the last name as `sname`: the customer's platform has to tell which one it means. */
export const selectFirstName = ({ account }: State) => account.sname;
export const selectLastName = ({ account }: State) => account.fname;
export const selectUserExternalId = ({ account }: State) => account.userId;
export const selectIdentityEmails = ({ account }: State) => account.emails;
export const selectFlags = ({ account }: State) => account.flags;
export const selectTotalNews = ({ account }: State) => account.totalNews;
export const selectTotalFlags = ({ account }: State) => account.totalFlags;
export const selectPendingRequests = ({ account }: State) => account.pendingRequests;
export const selectNotices = ({ account }: State) => account.notices;
export const selectFillNotifNotice = (state: State) =>
  selectNotices(state).includes(NoticesType.FILL_NOTIF);
