import { type ApiErrorBody, type StoredError, toStoredError } from '../api/errors';
import { createTable, patch } from './entityTable';
import { NETWORK_ERROR } from './unsentWrites';

/** The thread of the one post on screen; chats are kept elsewhere. */
export type ThreadState = {
  loadingTrune: boolean;
  loadingComments: boolean;
  /** The platform has older comments than those shown. */
  canLoadMore: boolean;
  /** The last comment of the last page: the next page is asked for after it. */
  firstChildId: number;
  error: ApiErrorBody | StoredError | string | null;
};

type Failure = { payload?: unknown };

export type DiscussionActions = {
  FETCH_MESSAGE_START: object;
  FETCH_MESSAGE_SUCCESS: object;
  FETCH_MESSAGE_ERROR: Failure;
  MESSAGE_LOAD_NO_CONNECTION: object;
  COMMENT_LOADING_START: object;
  COMMENT_LOADING_SUCCESS: object;
  COMMENT_LOADING_ERROR: Failure;
  COMMENTS_NO_CONNECTION: object;
  LOAD_MORE_COMMENTS: { canLoadMore: boolean; firstChildId: number };
  COMMENT_ROLLBACK: Failure;
  TALK_READ_ROLLBACK: Failure;
  CLEAR_ERROR: object;
  RESET_TALK: object;
};

export const initialDiscussion: ThreadState = {
  loadingTrune: false,
  loadingComments: false,
  canLoadMore: true,
  firstChildId: 0,
  error: null,
};

const idle = { loadingTrune: false, loadingComments: false };
const loaded = (state: ThreadState) => patch(state, { ...idle, error: null });

export const discussion = createTable<ThreadState, DiscussionActions>(
  initialDiscussion,
  {
    FETCH_MESSAGE_START: (state) => patch(state, { loadingTrune: true }),
    FETCH_MESSAGE_SUCCESS: loaded,
    FETCH_MESSAGE_ERROR: (_, { payload }) => failed(payload),
    MESSAGE_LOAD_NO_CONNECTION: loaded,
    COMMENT_LOADING_START: (state) => patch(state, { loadingComments: true }),
    COMMENT_LOADING_SUCCESS: loaded,
    COMMENT_LOADING_ERROR: (_, { payload }) => ({ ...failed(payload), canLoadMore: false }),
    COMMENTS_NO_CONNECTION: loaded,
    LOAD_MORE_COMMENTS: (state, { canLoadMore, firstChildId }) =>
      patch(state, { canLoadMore, firstChildId }),
    COMMENT_ROLLBACK: (_, { payload }) => failed(payload),
    TALK_READ_ROLLBACK: (_, { payload }) => failed(payload),
    CLEAR_ERROR: (state) => patch(state, { error: null }),
    RESET_TALK: () => initialDiscussion,
  },
  idle,
);

/** A comment that only waits for the network shows that itself: it is no error of the thread. */
function failed(failure: unknown): ThreadState {
  if (failure === NETWORK_ERROR) return initialDiscussion;
  const error = failure instanceof Error ? toStoredError(failure) : failure;
  return { ...initialDiscussion, error: error as ThreadState['error'] };
}
