import { createAction, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { PickedFile, PickedGif } from './attachments';
import { type ChatSection, idsWhere, put, removeIds, startsWithSession } from './chatSection';
import { dictionary } from './dictionary';

export const TEMP_DIALOG_ID_PREFIX = 'temp-';
/** Begins the ids that this phone gives to messages which came without one. */
export const LOCAL_DIALOG_ID_PREFIX = '0-';

export const isTempDialog = (id: string) => id.startsWith(TEMP_DIALOG_ID_PREFIX);
export const isServerId = (id: string) =>
  !isTempDialog(id) && !id.startsWith(LOCAL_DIALOG_ID_PREFIX);

/** What the temporary copy of a message knows until the room has sent it back. */
export type Sending = {
  step: 'waiting' | 'handedOver' | 'failed';
  /** The newest message of the room when it was written: in the archive it comes after that one. */
  afterId?: string;
  /** It went down with its session, and was sent once more. */
  isRepeated?: boolean;
  file?: PickedFile;
  gif?: PickedGif;
};

/** A message of a discussion. */
export type Dialog = {
  id: string;
  discussionId: string;
  /** A live message may name its author by the nickname alone. */
  author: { id?: string; nickName: string };
  body: string;
  attachedUrl?: string;
  /** ISO 8601: the server's clock in the archive, this phone's for a live message. */
  stamp: string;
  /** Its place in the discussion, in milliseconds: the stamp, unless two clocks contradict the order. */
  time: number;
  /** The temporary copy that it has replaced, and whose row it keeps. */
  copyId?: string;
  /** It came live before its session had looked at the archive: something may be missing before it. */
  isLoose?: boolean;
  sending?: Sending;
};

export type DialogsState = ChatSection<Dialog>;

export const initialState: DialogsState = { ids: [], entities: dictionary() };

/** All three sections of the chat answer to it. */
export const discussionRemoved = createAction<{ discussionId: string }>(
  'discussions/discussionRemoved',
);

function store(state: DialogsState, dialog: Dialog) {
  if (dialog.copyId) removeIds(state, [dialog.copyId]);
  put(state, dialog.id, dialog);
}

const slice = createSlice({
  name: 'dialogs',
  initialState,
  reducers: {
    dialogAdded(state, { payload }: PayloadAction<{ dialog: Dialog }>) {
      store(state, payload.dialog);
    },
    dialogsSet(state, { payload }: PayloadAction<{ dialogs: Dialog[]; droppedIds: string[] }>) {
      removeIds(state, payload.droppedIds);
      for (const dialog of payload.dialogs) store(state, dialog);
    },
    /** What hasn't been sent exists nowhere else, and stays. */
    dialogsReset(state, { payload }: PayloadAction<{ discussionId: string; idsToKeep: string[] }>) {
      const isDropped = ({ id, discussionId, sending }: Dialog) =>
        discussionId === payload.discussionId && !sending && !payload.idsToKeep.includes(id);
      removeIds(state, idsWhere(state, isDropped));
    },
    tempDialogAdded(state, { payload: { dialog } }: PayloadAction<{ dialog: Dialog }>) {
      put(state, dialog.id, dialog);
    },
    tempDialogsMoved(state, { payload }: PayloadAction<{ ids: string[]; step: Sending['step'] }>) {
      for (const id of payload.ids) {
        const sending = state.entities[id]?.sending;
        if (sending) sending.step = payload.step;
      }
    },
    tempDialogRemoved(state, { payload }: PayloadAction<{ id: string }>) {
      removeIds(state, [payload.id]);
    },
  },
  extraReducers: (builder) => {
    // Two people who start anew get the same discussion id again.
    builder.addCase(discussionRemoved, (state, { payload }) =>
      removeIds(
        state,
        idsWhere(state, ({ discussionId }) => discussionId === payload.discussionId),
      ),
    );
    startsWithSession(builder, initialState, (state) => {
      for (const { sending } of Object.values(state.entities)) {
        if (sending?.step === 'waiting') sending.step = 'failed';
      }
    });
  },
});

export const dialogs = slice.reducer;
export const dialogsActions = slice.actions;
