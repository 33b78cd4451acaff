import { appendNew, appendOnce, canLoadMore, createTable, patch, without } from './entityTable';

export type AnswerType = 'ACCEPT' | 'DECLINE';

export type EventAnswer = {
  type: AnswerType;
  person: {
    login: string;
    avatar?: string;
    complete_name?: string;
    org_admin?: boolean;
    sphere_admin?: boolean;
  };
  /** How many places the person booked. */
  place?: number;
  timestamp: number;
};

/** The answers to the one event whose list is open. */
export type AnswerListState = {
  data: EventAnswer[];
  loaded: AnswerType[];
  refresh: AnswerType[];
  loadMore: AnswerType[];
  error: boolean;
};

export type AnswersActions = {
  ADD_ANSWERS: {
    payload: { answers: EventAnswer[]; pagination: { total: number } };
    meta: { type: AnswerType };
  };
  ANSWERS_REFRESH_START: { answerType: AnswerType };
  ANSWERS_REFRESH_STOP: { answerType: AnswerType };
  ANSWERS_LOADING_ERROR: object;
  API_NO_CONNECTION: object;
  CLEAR_ERROR: object;
  RESET_ANSWERS: object;
};

export const initialAnswers: AnswerListState = {
  data: [],
  loaded: [],
  refresh: [],
  loadMore: [],
  error: false,
};

export const answers = createTable<AnswerListState, AnswersActions>(
  initialAnswers,
  {
    ADD_ANSWERS: (state, { payload, meta: { type } }) => {
      const page = payload.answers;
      return patch(state, {
        data: appendNew(state.data, page, (answer) => `${answer.type} ${answer.person?.login}`),
        loaded: appendOnce(state.loaded, type),
        loadMore: canLoadMore(payload.pagination.total, page.length)
          ? appendOnce(state.loadMore, type)
          : without(state.loadMore, type),
        error: false,
      });
    },
    ANSWERS_REFRESH_START: (state, { answerType }) =>
      patch(state, { refresh: appendOnce(state.refresh, answerType) }),
    ANSWERS_REFRESH_STOP: (state, { answerType }) =>
      patch(state, { refresh: without(state.refresh, answerType) }),
    ANSWERS_LOADING_ERROR: (state) => patch(state, { error: true }),
    // A list counts as loading until its type is among the loaded ones.
    API_NO_CONNECTION: (state) => patch(state, { loaded: ['ACCEPT', 'DECLINE'], refresh: [] }),
    CLEAR_ERROR: (state) => patch(state, { error: false }),
    RESET_ANSWERS: () => initialAnswers,
  },
  { refresh: [] },
);
