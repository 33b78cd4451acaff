import type { StoredError } from '../api/errors';
import { createTable, type EntityTable, mergeRecords, patch } from './entityTable';

export const QuestionFormType = {
  TEXT: 1,
  INPUT: 2,
  CHECKBOX: 3,
  FILE: 4,
  LIST: 5,
  OPINION: 6,
  SELECT: 7,
} as const;

export type OrgFormChoice = { id: number | string; text: string; order: number };

export type OrgFormQuestion = {
  id: number;
  /** One of `QuestionFormType`, or a kind that this version doesn't know. */
  type: number;
  text: string;
  description?: string;
  mandatory: boolean;
  /** A free text may be given beside the choices. */
  add_other: boolean;
  several_answers: boolean;
  layout?: number;
  choices: OrgFormChoice[];
};

export type OrgFormEntity = {
  id: number;
  name: string;
  approval: boolean;
  questions: OrgFormQuestion[];
};

/** What the user has answered, and what the organization's managers have decided on it. */
export type OrgFormReply = {
  form: Partial<OrgFormEntity> & { id: number };
  approval?: { approved: boolean | null };
};

export type FormsState = {
  /** A form whose fetch was refused holds nothing but its `approval`, false. */
  data: EntityTable<Partial<OrgFormEntity>>;
  /** The forms whose `approval` only says that they couldn't be fetched. */
  refusedIds: number[];
  replies: { data: OrgFormReply[]; error: StoredError | null; isFetched: boolean };
  error: StoredError | null;
  isSending: boolean;
};

type Refusal = { payload: StoredError };

export type FormsActions = {
  FETCH_REPLIES_ORG_FORM_START: object;
  FETCH_REPLIES_ORG_FORM_SUCCESS: { payload: { data: OrgFormReply[] } };
  FETCH_REPLIES_ORG_FORM_ERROR: Refusal;
  FETCH_ORG_FORM_SUCCESS: { payload: OrgFormEntity };
  FETCH_ORG_FORM_ERROR: Refusal & { meta: { formId: number } };
  ANSWER_ORG_FORM_START: object;
  ANSWER_ORG_FORM_SUCCESS: { payload: OrgFormReply };
  ANSWER_ORG_FORM_ERROR: Refusal;
  'persist/REHYDRATE': object;
};

export const initialForms: FormsState = {
  data: { byId: {}, allIds: [] },
  refusedIds: [],
  replies: { data: [], error: null, isFetched: false },
  error: null,
  isSending: false,
};

export const forms = createTable<FormsState, FormsActions>(
  initialForms,
  {
    FETCH_REPLIES_ORG_FORM_START: (state) => patchReplies(state, { isFetched: false }),
    FETCH_REPLIES_ORG_FORM_SUCCESS: (state, { payload }) =>
      patchReplies(state, { isFetched: true, data: payload.data }),
    FETCH_REPLIES_ORG_FORM_ERROR: (state, { payload }) =>
      patchReplies(state, { isFetched: true, error: payload }),
    FETCH_ORG_FORM_SUCCESS: (state, { payload }) =>
      withForm(state, payload.id, { ...payload, questions: payload.questions.map(withChoices) }),
    FETCH_ORG_FORM_ERROR: (state, { payload, meta: { formId } }) => ({
      ...withForm(state, formId, { approval: false }),
      refusedIds: [...state.refusedIds, formId],
      error: payload,
    }),
    ANSWER_ORG_FORM_START: (state) => patch(state, { isSending: true }),
    ANSWER_ORG_FORM_SUCCESS: (state, { payload: { form } }) =>
      patch(withForm(state, form.id, form), { isSending: false }),
    ANSWER_ORG_FORM_ERROR: (state, { payload }) =>
      patch(state, { isSending: false, error: payload }),
    'persist/REHYDRATE': restarted,
  },
  { isSending: false },
);

/** A question that is answered in words may come without choices. */
const withChoices = (question: OrgFormQuestion): OrgFormQuestion => ({
  ...question,
  choices: question.choices ?? [],
});

function patchReplies(state: FormsState, changes: Partial<FormsState['replies']>) {
  return patch(state, { replies: patch(state.replies, changes) });
}

function withForm(state: FormsState, id: number, form: Partial<OrgFormEntity>): FormsState {
  return {
    ...state,
    data: mergeRecords(state.data, { [id]: form }, Number),
    refusedIds: state.refusedIds.filter((refused) => refused !== id),
  };
}

/** A refusal was an answer of its day: after a restart the form may be asked for again. */
function restarted(state: FormsState): FormsState {
  const byId = { ...state.data.byId };
  for (const id of state.refusedIds) {
    const { approval, ...form } = byId[id] ?? {};
    byId[id] = form;
  }
  return patch(state, { data: { ...state.data, byId }, refusedIds: [], isSending: false });
}
