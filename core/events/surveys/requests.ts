/*
 * Builds the survey requests. Answering and loading results are thunks that may decide to send
 * nothing, while the change of status is a plain action.
 */
import { apiPath } from '../../api/apiPath';
import { type ApiCallAction, getDefaultTypes, redirect } from '../../api/requestActions';
import type { Thunk } from '../../store/store';
import type { SurveyStatus } from '../../tables/questions';
import { setUnsentAnswer, type UnsentAnswer } from './unsentAnswers';

/** Unless another answer or a change of status is under way. */
export function answerQuestion(messageId: number, questionId: number, answer: UnsentAnswer): Thunk {
  const { choices, text } = answer;
  return (dispatch, getState) => {
    // Read when the thunk runs, not when it is created, so a second press during a request is
    // dropped.
    if (!messageId || !questionId || getState().questions.isUpdating) return;
    // Empty parts are left out: no ticks and the text "ok" send { text: 'ok' }. The success entry
    // has to follow the spread to replace the default one; it forgets the draft, which a failed
    // request leaves in place.
    return dispatch({
      url: apiPath`v1.1/surveys/${messageId}/questions/${questionId}/responses`,
      method: 'POST',
      params: { ...(choices.length > 0 && { choice_ids: choices }), ...(text && { text }) },
      types: {
        ...getDefaultTypes('ANSWER_QUESTION'),
        success: ['ANSWER_QUESTION_SUCCESS', ...redirect(() => setUnsentAnswer(questionId))],
      },
      meta: { press: `question ${questionId}`, messageId, questionId },
    });
  };
}

/** Loads the results of one question, without its post. */
export function fetchQuestionResult(messageId: number, questionId: number): Thunk {
  return (dispatch) => {
    if (!messageId || !questionId) return;
    return dispatch({
      url: apiPath`surveys/${messageId}/questions/${questionId}/responses`,
      method: 'GET',
      types: getDefaultTypes('FETCH_QUESTION_RESULT'),
      meta: { messageId },
    });
  };
}

export const updateSurveyStatus = (messageId: number, status: SurveyStatus): ApiCallAction => ({
  url: apiPath`surveys/${messageId}`,
  method: 'PUT',
  params: { status },
  types: getDefaultTypes('UPDATE_SURVEY_STATUS'),
  meta: { press: `survey ${messageId}`, messageId, status },
});
