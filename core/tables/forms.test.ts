/*
 * Replays sequences of actions through the forms reducer and checks what is held afterwards. The
 * main concern is `approval`: false may come from a refused fetch, which a restart forgets, or
 * from the platform's answer, which it keeps.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { forms, initialForms } from './forms';

const after = (...actions: UnknownAction[]) => actions.reduce(forms, initialForms);
const questions = [{ id: 1, choices: [] }];
const payload = { id: 3, name: 'Entry', approval: true, questions };
/**
 * The fetched form has null choices while the expected one has an empty list, so each case with a
 * fetch also checks that conversion.
 */
const sent = { ...payload, questions: [{ id: 1, choices: null }] };
const fetched = { type: 'FETCH_ORG_FORM_SUCCESS', payload: sent };
const refusal = { name: 'DomainError', message: 'no' };
const refused = { type: 'FETCH_ORG_FORM_ERROR', payload: refusal, meta: { formId: 3 } };
const restarted = { type: 'persist/REHYDRATE' };

// After a restart the refused form has no `approval`, yet keeps its name and questions. The
// answered form keeps false, because its id was not among the refused ones.
test.each<[string, UnknownAction[], object]>([
  ['refused', [refused], { approval: false }],
  ['refused after it was known', [fetched, refused], { ...payload, approval: false }],
  ['known after it was refused', [refused, fetched], payload],
  ['refused before a restart', [fetched, refused, restarted], { id: 3, name: 'Entry', questions }],
  [
    'closed by its answer',
    [
      fetched,
      { type: 'ANSWER_ORG_FORM_SUCCESS', payload: { form: { id: 3, approval: false } } },
      restarted,
    ],
    { ...payload, approval: false },
  ],
])('a form that was %s', (_, actions, expected) => {
  expect(after(...actions).data).toEqual({ byId: { 3: expected }, allIds: [3] });
});

test.each(['ANSWER_ORG_FORM_ERROR', 'API_NO_CONNECTION', 'persist/REHYDRATE'])(
  'the answer is no longer being sent after %s',
  (type) => {
    // Sending is checked to be true first, or the final false would prove nothing. The refusal is
    // passed with all three types, though only the error needs it.
    const sending = after({ type: 'ANSWER_ORG_FORM_START' });
    expect(sending.isSending).toBe(true);
    expect(forms(sending, { type, payload: refusal }).isSending).toBe(false);
  },
);
