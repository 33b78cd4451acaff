import { apiPath } from '../../api/apiPath';
import type { Thunk } from '../../store/store';
import type { ReactionChange, ReactionListType, ReactionType } from '../../tables/reactions';
import type { PostAction } from '../posts/writing';

/** What is reacted to: a post or a comment. */
export type ReactionTarget = 'TRUNE' | 'COMMENT';

const TARGETS = {
  TRUNE: { table: 'trunes', path: 'messages', write: 'MESSAGE_REACTION' },
  COMMENT: { table: 'comments', path: 'comments', write: 'COMMENT_REACTION' },
} as const;

const urlOf = (target: ReactionTarget, id: number) =>
  apiPath`/${TARGETS[target].path}/${id}/reactions`;

/** A press on a kind gives it, changes to it, or takes it back when it was the user's already. */
export function toggleReaction(
  target: ReactionTarget,
  messageId: number,
  type: ReactionType,
): Thunk {
  return (dispatch, getState) => {
    const { table, write } = TARGETS[target];
    const record = getState()[table].byId[messageId];
    if (!record || record.isTmp) return;
    const oldReaction = record.reactions?.mine || '';
    const reaction = oldReaction === type ? '' : type;
    const change: ReactionChange & { messageId: number } = { messageId, reaction, oldReaction };
    const url = urlOf(target, messageId);
    dispatch({ type: `UPDATE_${write}`, ...change } satisfies PostAction);
    dispatch({
      type: write,
      meta: {
        offline: {
          effect: reaction
            ? { url, method: oldReaction ? 'PUT' : 'POST', params: { type } }
            : { url, method: 'DELETE' },
          commit: { type: `${write}_COMMIT`, meta: { messageId } },
          rollback: { type: `${write}_ROLLBACK`, meta: change } satisfies PostAction,
        },
      },
    });
  };
}

export const reactionsLoad = (messageId: number, type: ReactionListType) =>
  `reactions ${messageId} ${type}`;

/** Loads who reacted. */
export function listReactions(
  target: ReactionTarget,
  truneId: number,
  type: ReactionListType,
  refresh = false,
): Thunk {
  return (dispatch) => {
    const ofList = { typeReaction: type, meta: { of: truneId } };
    if (refresh) dispatch({ type: 'REACTION_REFRESH_START', ...ofList });
    dispatch({
      url: urlOf(target, truneId),
      method: 'GET',
      params: { truneId, type },
      types: {
        success: 'ADD_REACTIONS',
        noConnection: [],
        refresh: { type: 'REACTION_REFRESH_STOP', ...ofList },
      },
      meta: { of: truneId, load: reactionsLoad(truneId, type), type, refresh },
    });
  };
}

export const resetReactions = (messageId: number) => ({
  type: 'RESET_REACTIONS',
  meta: { of: messageId },
});
