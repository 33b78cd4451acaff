/*
 * Defines what each answer must be and turns the answers into what is sent. A schema follows from
 * the question's type, except that an optional text also depends on the link answer. For sending,
 * lists of items are reduced to strings.
 */
import { array, mixed, object, type Schema, string } from 'yup';
import { type OrgFormQuestion, QuestionFormType } from '../../tables/forms';
import { type OrgFormAnswers, type PurgatoryFormSettings, readLink } from './customForm';

export type OrgFormAnswer = { formQuestionId: number; content: string | string[] };

const MANDATORY = 'mandatory-field';
/** The platform reads this question's answer as a list, also of one. */
const LIST_QUESTION_ID = 200;

/**
 * An undefined list passes, as yup does not apply the minimum to an absent value, but an empty one
 * fails.
 */
const choices = array()
  .of(object({ key: mixed().required(), value: string().required() }))
  .min(1, 'at-least-one-response-field');

/** What an answer must be. The messages are catalogue keys. */
export function defineCustomQuestionSchema(
  { type, mandatory }: Pick<OrgFormQuestion, 'type' | 'mandatory'>,
  settings: PurgatoryFormSettings,
): Schema {
  if (type === QuestionFormType.INPUT) {
    if (mandatory) return string().required(MANDATORY);
    // The parent holds the answers to the other questions, which is how the link is reached. An
    // empty text fails for a spouse and passes for a member.
    return string().test('required', MANDATORY, (value, { parent }) => {
      const { isSpouse } = readLink(parent[settings.lienMinistereQuestionId], settings);
      return !isSpouse || Boolean(value);
    });
  }
  if (type === QuestionFormType.CHECKBOX || type === QuestionFormType.SELECT) {
    return mandatory ? choices.required(MANDATORY) : choices;
  }
  return mixed();
}

export function formatCustomContent(
  answer: OrgFormAnswers[string],
  questionId: number,
  { communauteQuestionId }: Pick<PurgatoryFormSettings, 'communauteQuestionId'>,
): OrgFormAnswer['content'] | undefined {
  if (!Array.isArray(answer)) return answer;
  const values = answer.map(({ value }) => String(value));
  const [only] = answer;
  // A single item { key: 'a', value: 'org a' } is sent as 'a' for the community, as ['org a'] for
  // the list question and as 'org a' elsewhere.
  if (answer.length !== 1 || !only || questionId === LIST_QUESTION_ID) return values;
  return String(questionId === communauteQuestionId ? only.key : only.value);
}

/** The answers as the platform takes them, by rising question id. */
export function buildAnswers(
  answers: OrgFormAnswers,
  settings: PurgatoryFormSettings,
): OrgFormAnswer[] {
  return Object.keys(answers)
    .map(Number)
    .sort((one, other) => one - other)
    .flatMap((formQuestionId) => {
      const content = formatCustomContent(answers[formQuestionId], formQuestionId, settings);
      // Only undefined drops a question; an empty text is sent as it is.
      return content === undefined ? [] : [{ formQuestionId, content }];
    });
}
