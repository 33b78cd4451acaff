import { apiPath } from '../../api/apiPath';
import { type ApiCallAction, getDefaultTypes } from '../../api/requestActions';

type Dispatch = (action: ApiCallAction) => unknown;

/** Loads who chose one answer of a survey. Without one of the ids there is nothing to ask for. */
export function fetchRepliers(messageId: number, questionId: number, choiceId: number) {
  return (dispatch: Dispatch) => {
    if (!messageId || !questionId || !choiceId) return;
    dispatch({
      url: apiPath`surveys/${messageId}/questions/${questionId}/responses/${choiceId}/repliers`,
      method: 'GET',
      types: getDefaultTypes('FETCH_REPLIERS'),
      meta: { load: 'repliers', messageId, questionId, choiceId },
    });
  };
}

export const resetRepliers = () => ({ type: 'RESET_REPLIERS' });
