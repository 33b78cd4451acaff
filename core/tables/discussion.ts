import type { StoredError } from '../api/errors';
import { createTable, patch } from './entityTable';
import { isTruneGone } from './trunes';

/** The open thread of one post; chats are kept elsewhere. */
export type ThreadState = {
  loadingTrune: boolean;
  loadingComments: boolean;
  /** A page of its comments has been asked for. */
  isAsked: boolean;
  /** The platform has older comments than those of the last page. */
  canLoadMore: boolean;
  /** The last comment of the last page: the next page is asked for after it. */
  firstChildId: number;
  error: StoredError | null;
};

type Failure = { payload: StoredError };

export type DiscussionActions = {
  FETCH_MESSAGE_START: object;
  FETCH_MESSAGE_SUCCESS: object;
  FETCH_MESSAGE_ERROR: Failure;
  MESSAGE_LOAD_NO_CONNECTION: object;
  COMMENT_LOADING_START: { meta: { isPage?: boolean } };
  COMMENT_LOADING_SUCCESS: object;
  COMMENT_LOADING_ERROR: Failure;
  COMMENTS_NO_CONNECTION: object;
  LOAD_MORE_COMMENTS: { canLoadMore: boolean; firstChildId: number };
  CLEAR_ERROR: object;
  RESET_TALK: object;
};

export const initialDiscussion: ThreadState = {
  loadingTrune: false,
  loadingComments: false,
  isAsked: false,
  canLoadMore: true,
  firstChildId: 0,
  error: null,
};

const endPost = (state: ThreadState) => patch(state, { loadingTrune: false });
const endComments = (state: ThreadState) => patch(state, { loadingComments: false });

export const discussion = createTable<ThreadState, DiscussionActions>(
  initialDiscussion,
  {
    FETCH_MESSAGE_START: (state) => patch(state, { loadingTrune: true }),
    FETCH_MESSAGE_SUCCESS: endPost,
    FETCH_MESSAGE_ERROR: (state, { payload }) => patch(endPost(state), { error: payload }),
    MESSAGE_LOAD_NO_CONNECTION: endPost,
    COMMENT_LOADING_START: (state, { meta }) =>
      patch(state, { loadingComments: true, isAsked: state.isAsked || meta.isPage === true }),
    COMMENT_LOADING_SUCCESS: endComments,
    // A comment may be gone before it was fetched; of a post that is gone its own request tells.
    COMMENT_LOADING_ERROR: (state, { payload }) =>
      patch(endComments(state), isTruneGone(payload) ? {} : { error: payload }),
    COMMENTS_NO_CONNECTION: endComments,
    LOAD_MORE_COMMENTS: (state, { canLoadMore, firstChildId }) =>
      patch(state, { canLoadMore, firstChildId }),
    CLEAR_ERROR: (state) => patch(state, { error: null }),
    RESET_TALK: () => initialDiscussion,
  },
  { loadingTrune: false, loadingComments: false },
);
