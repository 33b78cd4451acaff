import type { GetThunkAPI, UnknownAction } from '@reduxjs/toolkit';
import { type StoredError, toStoredError } from '../api/errors';
import { pressAnswer } from '../api/latestAnswer';
import { createAppSlice } from '../tables/createAppSlice';
import { inShapeOf } from '../tables/entityTable';
import { isSessionStart } from '../tables/sessionStart';
import { RestApi } from './restApi';
import { SessionOver } from './sessionEpoch';
import { withinSession } from './sessionTask';

export const Gender = { MALE: 'MALE', FEMALE: 'FEMALE', NO_GENDER: 'NO_GENDER' } as const;
export type Gender = (typeof Gender)[keyof typeof Gender];

export const EmailStatus = {
  ACCEPTED: 'ACCEPTED',
  PENDING: 'PENDING',
  PRIMARY: 'PRIMARY',
  VALIDATED: 'VALIDATED',
} as const;
export type EmailStatus = (typeof EmailStatus)[keyof typeof EmailStatus];

/** How often the summary of unread messages is mailed. */
export const SummaryFrequency = { DAILY: 'D', WEEKLY: 'W', MONTHLY: 'M', NEVER: 'N' } as const;
export type SummaryFrequency = (typeof SummaryFrequency)[keyof typeof SummaryFrequency];

/** How many notification mails may be sent. */
export const NotificationFrequency = {
  ALWAYS: '999',
  TWO_PER_DAY: '2',
  TEN_PER_DAY: '10',
  FIFTY_PER_DAY: '50',
  ONCE_A_WEEK: '1001',
  NEVER: '-1',
} as const;
export type NotificationFrequency =
  (typeof NotificationFrequency)[keyof typeof NotificationFrequency];

export const RootPageView = { HORIZONTAL: 'HORIZONTAL', VERTICAL: 'VERTICAL' } as const;
export type RootPageView = (typeof RootPageView)[keyof typeof RootPageView];

export type AccountEmail = { id: string; email: string; status: EmailStatus };

export type AccountIdentity = {
  firstname: string | null;
  lastname: string | null;
  gender: Gender;
  /** Kept secret from the other members. */
  anonymous?: boolean;
};

export type AccountData = {
  identifier: { primary: string | null; aliases: string[] };
  identity: AccountIdentity;
  contact: { emails: AccountEmail[]; phones: unknown[] };
  preferences: {
    language: string | null;
    timezone: string | null;
    root_page_view: RootPageView;
  };
  notifications: {
    summary: SummaryFrequency | null;
    frequency: NotificationFrequency | null;
  };
  /** An outside sign-in provider manages the account. */
  provider: boolean;
  provider_with_full_sync: boolean;
};

/** What is left out stays as it is. */
export type IdentityChange = Partial<AccountIdentity> & { login?: string };

export type AccountV2State = {
  data: AccountData;
  /** The platform has told the record in this session. */
  isLoaded?: boolean;
  error?: StoredError;
  loading: boolean;
};

const initialState: AccountV2State = {
  data: {
    identifier: { primary: null, aliases: [] },
    identity: { firstname: null, lastname: null, gender: Gender.NO_GENDER },
    contact: { emails: [], phones: [] },
    preferences: { language: null, timezone: null, root_page_view: RootPageView.HORIZONTAL },
    notifications: { summary: null, frequency: null },
    provider: false,
    provider_with_full_sync: false,
  },
  loading: false,
};

/** Sends a request in the session's name. Whoever waits for a failed one gets {error}. */
function accountTask<Argument, Result>(
  request: (accessToken: string | null, argument: Argument) => Promise<Result>,
) {
  const task = withinSession((argument: Argument, accessToken) => request(accessToken, argument));
  return async (argument: Argument, tools: GetThunkAPI<object>) => {
    try {
      return await task(argument, tools);
    } catch (failure) {
      if (failure instanceof SessionOver) throw failure;
      return tools.rejectWithValue({ error: toStoredError(failure) });
    }
  };
}

/** A request that changes the account: no older answer may undo it. */
const accountChange = <Argument, Result>(
  request: (accessToken: string | null, argument: Argument) => Promise<Result>,
) =>
  accountTask((accessToken, argument: Argument) =>
    pressAnswer(() => request(accessToken, argument)),
  );

const isPhase = (phase: string) => (action: { type: string }) =>
  action.type.startsWith('accountV2/') && action.type.endsWith(`/${phase}`);

function loadingEnded(state: AccountV2State) {
  state.loading = false;
}

const slice = createAppSlice({
  name: 'accountV2',
  initialState,
  reducers: (create) => ({
    accountGet: create.asyncThunk(
      accountTask(async (accessToken, _: undefined) => {
        const account = await RestApi.me.account.get({ accessToken });
        if (!account) throw new TypeError('No account');
        return account;
      }),
      {
        fulfilled: (state, { payload }) => {
          state.data = inShapeOf(initialState.data, payload);
          state.isLoaded = true;
        },
      },
    ),
    identityUpdated: create.asyncThunk(
      accountChange((accessToken, data: IdentityChange) =>
        RestApi.me.identity.put({ accessToken, data }),
      ),
    ),
    emailAdded: create.asyncThunk(
      accountChange((accessToken, data: { email: string; password: string }) =>
        RestApi.me.emails.post({ accessToken, data }),
      ),
      {
        fulfilled: ({ data: { contact } }, { payload }) => {
          // A reload may have brought it already.
          if (payload && !contact.emails.some(({ id }) => id === payload.id)) {
            contact.emails.push(payload);
          }
        },
      },
    ),
    emailDeleted: create.asyncThunk(
      accountChange((accessToken, { id }: { id: string }) =>
        RestApi.me.emails.delete({ accessToken, id }),
      ),
      {
        fulfilled: ({ data: { contact } }, { meta }) => {
          contact.emails = contact.emails.filter(({ id }) => id !== meta.arg.id);
        },
      },
    ),
    primaryEmailSet: create.asyncThunk(
      accountChange((accessToken, { id, password }: { id: string; password: string }) =>
        RestApi.me.emails.put({
          accessToken,
          id,
          data: { password, status: EmailStatus.PRIMARY },
        }),
      ),
      {
        fulfilled: (state, { meta }) => {
          for (const email of state.data.contact.emails) {
            if (email.id === meta.arg.id) email.status = EmailStatus.PRIMARY;
            else if (email.status === EmailStatus.PRIMARY) email.status = EmailStatus.ACCEPTED;
          }
        },
      },
    ),
    verificationEmailResent: create.asyncThunk(
      accountTask((accessToken, { email }: { email: string }) =>
        RestApi.person.resendEmail({ accessToken, email }),
      ),
    ),
    accountDeletionRequested: create.asyncThunk(
      accountTask((accessToken, _: undefined) => RestApi.me.account.deleteRequest({ accessToken })),
    ),
    accountDeletionConfirmed: create.asyncThunk(
      accountTask((accessToken, confirmation: { secret: string; reason?: string }) =>
        RestApi.me.account.deleteConfirm({ accessToken, ...confirmation }),
      ),
    ),
  }),
  extraReducers: (builder) =>
    builder
      .addCase('persist/REHYDRATE', loadingEnded)
      .addCase('LOGOUT_SUCCESS', () => initialState)
      .addMatcher(isSessionStart, (_, action: UnknownAction) => {
        const { login } = action.payload as { login?: string };
        const { data } = initialState;
        const identifier = { ...data.identifier, primary: login ?? null };
        return { ...initialState, data: { ...data, identifier } };
      })
      .addMatcher(isPhase('pending'), (state) => {
        state.loading = true;
        delete state.error;
      })
      .addMatcher(isPhase('rejected'), (state, action: UnknownAction) => {
        if ((action.meta as { aborted: boolean }).aborted) return;
        state.error = (action.payload as { error: StoredError }).error;
      })
      .addMatcher(
        (action) => isPhase('fulfilled')(action) || isPhase('rejected')(action),
        loadingEnded,
      ),
});

export const accountV2 = slice.reducer;
export const accountV2Actions = slice.actions;

type State = { accountV2: AccountV2State };

export const selectIsLoaded = ({ accountV2 }: State) => accountV2.isLoaded === true;
export const selectError = ({ accountV2 }: State) => accountV2.error;
export const selectAccountData = ({ accountV2 }: State) => accountV2.data;
export const selectEmails = ({ accountV2 }: State) => accountV2.data.contact.emails;
export const selectProvider = ({ accountV2 }: State) => accountV2.data.provider;
export const selectNotifications = ({ accountV2 }: State) => accountV2.data.notifications;
