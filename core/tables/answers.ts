import { appendNew, appendOnce, canLoadMore, createTable, patch, without } from './entityTable';

export type AnswerType = 'ACCEPT' | 'DECLINE';

export type EventAnswer = {
  type: AnswerType;
  person?: {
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

/** The answers to one event, while their lists are open. */
export type AnswerListState = {
  data: EventAnswer[];
  /** The last page of each kind that brought a new row. */
  page: Record<AnswerType, number>;
  loadMore: AnswerType[];
};

export type AnswersActions = {
  ADD_ANSWERS: {
    payload: { answers: EventAnswer[]; pagination: { total: number } };
    meta: { type: AnswerType; currentPage: number };
  };
  RESET_ANSWERS: object;
};

export const initialAnswers: AnswerListState = {
  data: [],
  page: { ACCEPT: 1, DECLINE: 1 },
  loadMore: [],
};

export const answers = createTable<AnswerListState, AnswersActions>(initialAnswers, {
  ADD_ANSWERS: (state, { payload, meta: { type, currentPage } }) => {
    const rows = payload.answers;
    const data = appendNew(state.data, rows, (row) => `${row.type} ${row.person?.login}`);
    const goesOn = currentPage === 1 || data !== state.data;
    return patch(state, {
      data,
      page: goesOn
        ? { ...state.page, [type]: Math.max(state.page[type], currentPage) }
        : state.page,
      loadMore:
        goesOn && canLoadMore(payload.pagination.total, rows.length)
          ? appendOnce(state.loadMore, type)
          : without(state.loadMore, type),
    });
  },
  RESET_ANSWERS: () => initialAnswers,
});
