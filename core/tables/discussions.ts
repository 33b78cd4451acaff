import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { type ChatSection, put, removeIds, startsWithSession } from './chatSection';
import { type Dialog, dialogsActions, discussionRemoved } from './dialogs';
import { dictionary } from './dictionary';

/** A discussion with the app's own marks. One that is known by its name alone has no rights. */
export type DiscussionEntity = {
  id: string;
  name: string;
  rights?: string[];
  /** Its chat is the screen in front. */
  open?: boolean;
  bookmarked?: boolean;
  /** ISO 8601. It only moves forward. */
  lastDialogReceived?: string;
  latestReadDialogId?: string;
  /** The archive has nothing before it. */
  firstDialogId?: string;
};

/** Whom a discussion was begun with. */
type Guest = {
  id: string;
  login: string;
  firstName?: string;
  lastName?: string;
  avatar?: { url: string };
};

type Beginning = { id: string; guests: Guest[] };

export type DiscussionsState = ChatSection<DiscussionEntity> & {
  /** A listing is under way, or none has arrived yet. */
  isFetching: boolean;
  /** The discussions whose rooms may still lack their name and their people. They get both at once. */
  begun: Beginning[];
};

export const initialState: DiscussionsState = {
  ids: [],
  entities: dictionary(),
  isFetching: true,
  begun: [],
};

type Of<More = object> = PayloadAction<{ discussionId: string } & More>;

const merge = (state: DiscussionsState, news: DiscussionEntity) =>
  put(state, news.id, Object.assign(state.entities[news.id] ?? {}, news));

function change(state: DiscussionsState, id: string, marks: Partial<DiscussionEntity>) {
  const discussion = state.entities[id];
  if (discussion) Object.assign(discussion, marks);
}

const mark =
  (marks: Partial<DiscussionEntity>) =>
  (state: DiscussionsState, { payload }: Of) =>
    change(state, payload.discussionId, marks);

function dropBeginning(state: DiscussionsState, discussionId: string) {
  const at = state.begun.findIndex(({ id }) => id === discussionId);
  if (at >= 0) state.begun.splice(at, 1);
}

function receive(
  state: DiscussionsState,
  { discussionId, time }: Pick<Dialog, 'discussionId' | 'time'>,
) {
  const last = state.entities[discussionId]?.lastDialogReceived;
  if (last && Date.parse(last) >= time) return;
  change(state, discussionId, { lastDialogReceived: new Date(time).toISOString() });
}

const slice = createSlice({
  name: 'discussions',
  initialState,
  reducers: {
    started(state) {
      state.isFetching = true;
    },
    /** The server can't be reached: no listing is to be expected. */
    abandoned(state) {
      state.isFetching = false;
    },
    /** What the list lacks may only be busy: it stays, behind the others. */
    discussionsSet(state, { payload }: PayloadAction<{ discussions: DiscussionEntity[] }>) {
      for (const discussion of payload.discussions) {
        const name = discussion.name || state.entities[discussion.id]?.name || '';
        merge(state, { ...discussion, name });
        if (discussion.name) dropBeginning(state, discussion.id);
      }
      state.ids = [...new Set([...payload.discussions.map(({ id }) => id), ...state.ids])];
      state.isFetching = false;
    },
    discussionBegun(state, { payload }: PayloadAction<Beginning>) {
      dropBeginning(state, payload.id);
      state.begun.push(payload);
    },
    discussionAdded(state, { payload }: PayloadAction<{ discussion: DiscussionEntity }>) {
      merge(state, payload.discussion);
    },
    discussionNameSet(state, { payload }: Of<{ name: string }>) {
      merge(state, { id: payload.discussionId, name: payload.name });
      dropBeginning(state, payload.discussionId);
    },
    /** It stands first, also above those whose last stamp lies ahead of this phone's clock. */
    discussionLifted(state, { payload: { discussionId } }: Of) {
      for (const { id, lastDialogReceived: last } of Object.values(state.entities)) {
        if (last && id !== discussionId)
          receive(state, { discussionId, time: Date.parse(last) + 1 });
      }
    },
    discussionsBookmarked(state, { payload }: PayloadAction<{ discussionIds: string[] }>) {
      for (const id of payload.discussionIds) change(state, id, { bookmarked: true });
    },
    discussionBookmarked: mark({ bookmarked: true }),
    discussionUnbookmarked: mark({ bookmarked: false }),
    discussionOpen: mark({ open: true }),
    discussionClosed: mark({ open: false }),
    firstDialogSet(state, { payload }: Of<{ firstDialogId?: string }>) {
      change(state, payload.discussionId, { firstDialogId: payload.firstDialogId });
    },
    latestReadDialogSet(state, { payload }: Of<{ readDialogId: string }>) {
      change(state, payload.discussionId, { latestReadDialogId: payload.readDialogId });
    },
  },
  extraReducers: (builder) => {
    builder
      .addCase(discussionRemoved, (state, { payload }) => {
        removeIds(state, [payload.discussionId]);
        dropBeginning(state, payload.discussionId);
      })
      .addCase(dialogsActions.dialogAdded, (state, { payload }) => receive(state, payload.dialog))
      .addCase(dialogsActions.dialogsSet, (state, { payload }) => {
        for (const dialog of payload.dialogs) receive(state, dialog);
      });
    startsWithSession(builder, initialState, (state) => {
      state.isFetching = true;
      for (const discussion of Object.values(state.entities)) {
        if (discussion.open) discussion.open = false;
      }
    });
  },
});

export const discussions = slice.reducer;
export const discussionsActions = { ...slice.actions, discussionRemoved };
