import type { ApiErrorBody } from '../api/errors';
import {
  changeRecord,
  createTable,
  dropRecords,
  type EntityTable,
  mergeRecords,
  patch,
} from './entityTable';
import type { TruneEntity } from './trunes';

export type SurveyStatus = 'OPEN' | 'CLOSE';

export type SurveyChoice = { id: number; label: string; total_repliers?: number };

export type SurveyQuestion = {
  id: number;
  question: string;
  type: 'TEXT' | 'QCM' | 'SATISFACTION';
  settings?: ('ONE_CHOICE' | 'MULTI_CHOICE')[];
  choices?: SurveyChoice[];
  /** How many answers it has had: the whole of every percentage. */
  total_repliers?: number;
  my_status?: 'ANSWERED' | 'NO_ANSWERED';
  my_answer?: { choices?: number[]; text?: string[] };
  /** The post whose survey asks it. */
  messageId?: number;
};

/** One item of the platform's answer to the user's response. */
export type AnswerQuestionResult = { type: 'CHOICE'; id: number } | { type: 'TEXT'; text: string };

export type QuestionsState = {
  data: EntityTable<SurveyQuestion>;
  error: ApiErrorBody | null;
  isFetching: boolean;
  isUpdating: boolean;
};

type Refusal = { payload: ApiErrorBody };

export type QuestionsActions = {
  FETCH_QUESTION_RESULT_START: object;
  FETCH_QUESTION_RESULT_SUCCESS: { payload: SurveyQuestion };
  FETCH_QUESTION_RESULT_ERROR: Refusal;
  ANSWER_QUESTION_START: object;
  ANSWER_QUESTION_SUCCESS: { payload: AnswerQuestionResult[]; meta: { questionId: number } };
  ANSWER_QUESTION_ERROR: Refusal;
  UPDATE_SURVEY_STATUS_START: object;
  UPDATE_SURVEY_STATUS_SUCCESS: object;
  UPDATE_SURVEY_STATUS_ERROR: Refusal;
  SET_MESSAGES: { entities: Record<string, TruneEntity> };
  ADD_MESSAGE: { message: TruneEntity };
  POSTS_PRUNED: { questionsId: number[] };
};

export const initialQuestions: QuestionsState = {
  data: { byId: {}, allIds: [] },
  error: null,
  isFetching: false,
  isUpdating: false,
};

const updating = (state: QuestionsState) => patch(state, { isUpdating: true });
const notUpdated = (state: QuestionsState, { payload }: Refusal) =>
  patch(state, { error: payload, isUpdating: false });

export const questions = createTable<QuestionsState, QuestionsActions>(
  initialQuestions,
  {
    FETCH_QUESTION_RESULT_START: (state) => patch(state, { isFetching: true }),
    FETCH_QUESTION_RESULT_SUCCESS: (state, { payload }) => ({
      ...state,
      data: {
        ...state.data,
        byId: { ...state.data.byId, [payload.id]: { ...state.data.byId[payload.id], ...payload } },
      },
      error: null,
      isFetching: false,
    }),
    FETCH_QUESTION_RESULT_ERROR: (state, { payload }) =>
      patch(state, { error: payload, isFetching: false }),

    ANSWER_QUESTION_START: updating,
    ANSWER_QUESTION_SUCCESS: (state, { payload, meta }) => ({
      ...state,
      data: changeRecord(state.data, meta.questionId, (question) =>
        mergeAnswerQuestionResult(question, payload),
      ),
      error: null,
      isUpdating: false,
    }),
    ANSWER_QUESTION_ERROR: notUpdated,

    UPDATE_SURVEY_STATUS_START: updating,
    UPDATE_SURVEY_STATUS_SUCCESS: (state) => patch(state, { isUpdating: false }),
    UPDATE_SURVEY_STATUS_ERROR: notUpdated,

    SET_MESSAGES: (state, { entities }) => collectQuestions(state, Object.values(entities)),
    ADD_MESSAGE: (state, { message }) => collectQuestions(state, [message]),
    POSTS_PRUNED: (state, { questionsId }) => {
      const data = dropRecords(state.data, questionsId);
      return data === state.data ? state : { ...state, data };
    },
  },
  { isFetching: false, isUpdating: false },
);

/** The questions travel inside their posts. */
function collectQuestions(state: QuestionsState, messages: TruneEntity[]): QuestionsState {
  const entities: Record<string, SurveyQuestion> = {};
  for (const { id: messageId, survey } of messages) {
    for (const question of survey?.questions ?? []) {
      const stored = entities[question.id] ?? state.data.byId[question.id];
      entities[question.id] = { ...stored, ...question, messageId };
    }
  }
  const data = mergeRecords(state.data, entities, Number);
  return data === state.data ? state : { ...state, data };
}

/** One answer is one response, however many choices it holds, and counts once. */
export function mergeAnswerQuestionResult(
  question: SurveyQuestion,
  results: AnswerQuestionResult[],
): SurveyQuestion {
  const answered = Array.isArray(results) ? results.reduce(addAnswer, question) : question;
  return answered.my_status === question.my_status ? answered : countReplier(answered);
}

function addAnswer(question: SurveyQuestion, result: AnswerQuestionResult): SurveyQuestion {
  if (result.type === 'TEXT') {
    return { ...question, my_answer: { text: [result.text] }, my_status: 'ANSWERED' };
  }
  const mine = question.my_answer?.choices ?? [];
  // A live update may have overtaken the answer, with the choice counted already.
  if (result.type !== 'CHOICE' || !question.choices || mine.includes(result.id)) return question;
  return {
    ...question,
    choices: question.choices.map((choice) =>
      choice.id === result.id ? countReplier(choice) : choice,
    ),
    my_answer: { choices: [...mine, result.id] },
    my_status: 'ANSWERED',
  };
}

const countReplier = <Counted extends { total_repliers?: number }>(counted: Counted) => ({
  ...counted,
  total_repliers: (counted.total_repliers ?? 0) + 1,
});
