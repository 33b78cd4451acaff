import { initialQuestions, questions, type SurveyQuestion } from './questions';

const question = (id: number, changes: Partial<SurveyQuestion> = {}): SurveyQuestion => ({
  id,
  question: 'Which?',
  type: 'QCM',
  ...changes,
});
const choices = [
  { id: 7, label: 'A', total_repliers: 1 },
  { id: 8, label: 'B' },
  { id: 9, label: 'C' },
];
const survey = (...asked: SurveyQuestion[]) => ({
  type: 'SET_MESSAGES',
  entities: { 50: { id: 50, survey: { questions: asked } }, 51: { id: 51 } },
});
const answer = (...payload: object[]) => ({
  type: 'ANSWER_QUESTION_SUCCESS',
  payload,
  meta: { questionId: 1 },
});

test('the questions of posts are kept once, with what is known of them', () => {
  const asked = [
    survey(question(1, { choices }), question(2)),
    survey(question(1, { question: 'Which one?' })),
  ].reduce(questions, initialQuestions);
  expect(asked.data).toEqual({
    byId: {
      1: question(1, { question: 'Which one?', choices, messageId: 50 }),
      2: question(2, { messageId: 50 }),
    },
    allIds: [1, 2],
  });
});

test.each([
  [
    'choices',
    answer({ type: 'CHOICE', id: 7 }, { type: 'CHOICE', id: 9 }),
    {
      choices: [
        { id: 7, label: 'A', total_repliers: 2 },
        { id: 8, label: 'B' },
        { id: 9, label: 'C', total_repliers: 1 },
      ],
      total_repliers: 1,
      my_answer: { choices: [7, 9] },
      my_status: 'ANSWERED' as const,
    },
  ],
  [
    'a text',
    answer({ type: 'TEXT', text: 'Both' }),
    { total_repliers: 1, my_answer: { text: ['Both'] }, my_status: 'ANSWERED' as const },
  ],
  ['nothing', answer(), {}],
])('a question answered with %s', (_, action, changes) => {
  const asked = questions(initialQuestions, survey(question(1, { choices })));
  const answered = questions({ ...asked, isUpdating: true }, action);
  expect(answered.data.byId[1]).toEqual(question(1, { choices, messageId: 50, ...changes }));
  expect(answered.isUpdating).toBe(false);
  // As when the live update has come first.
  expect(questions(answered, action).data).toEqual(answered.data);
});
