/*
 * Checks the entry form's rules from the prepared questions to the answers that are sent. One
 * settings object and one form serve all the tests, so these rely on buildCustomForm leaving its
 * input unchanged. The first test covers the choices that the settings bring in, the table after
 * it what each link shows and clears, and the last group the validation and the formatting.
 */
import { object } from 'yup';
import type { OrgFormQuestion } from '../../tables/forms';
import { useValidationResolver } from '../useValidationResolver';
import { buildAnswers, defineCustomQuestionSchema } from './answers';
import {
  buildCustomForm,
  isAsked,
  type OrgFormAnswers,
  questionsToClear,
  readLink,
} from './customForm';

const LINK = 1;
const SPOUSE_NAME = 2;
const COMMUNITY = 4;
const INTERESTS = 5;
const LIST = 200;

/**
 * The entry with an empty label is dropped but still counts in the numbering, which is why the
 * links below have the ids 1, 3 and 4. 'Conjoint' has no accepted flag and is not refused, since
 * only an explicit false refuses a link.
 */
const settings = {
  lienMinistereQuestionId: LINK,
  lienMinistereValues: [
    { label: 'Agent', accepted: true },
    { label: '' },
    { label: 'Conjoint' },
    { label: 'Autre', accepted: false },
  ],
  lienMinistereConjointValue: 'Conjoint',
  nomConjointQuestionId: SPOUSE_NAME,
  prenomConjointQuestionId: 3,
  communauteQuestionId: COMMUNITY,
};

/**
 * The overrides are spread last, so they win over these defaults.
 */
const question = (id: number, type: number, more: Partial<OrgFormQuestion> = {}) => ({
  id,
  type,
  text: `question ${id}`,
  mandatory: false,
  add_other: false,
  several_answers: false,
  choices: [],
  ...more,
});

/**
 * The link question starts as type 3 with add_other set. The settings turn it into type 7, so its
 * 'Autre' is the fourth link with the id 4 and not the added choice with the id -1.
 */
const form = {
  questions: [
    question(LINK, 3, { add_other: true, mandatory: true }),
    question(SPOUSE_NAME, 2),
    question(COMMUNITY, 7),
    question(INTERESTS, 3, { add_other: true, choices: [{ id: 9, text: 'Sport', order: 1 }] }),
    question(LIST, 3),
  ],
};

/**
 * The key defaults to the value, for the cases where only the label counts.
 */
const item = (value: string, key: string | number = value) => ({ key, value });
const linked = (label: string) => ({ [LINK]: [item(label)] });

test('the settings decide on the links, the communities and the other choices', () => {
  // The first organization, 'gate', is the one that must not turn up among the communities.
  const subOrganizations = ['gate', 'a', 'b'].map((uuid) => ({ uuid, name: `org ${uuid}` }));
  const { questions } = buildCustomForm(form, settings, subOrganizations);
  expect(questions.map(({ choices }) => choices.map(({ id, text }) => [id, text]))).toEqual([
    [
      [1, 'Agent'],
      [3, 'Conjoint'],
      [4, 'Autre'],
    ],
    [],
    [
      ['a', 'org a'],
      ['b', 'org b'],
    ],
    [
      [9, 'Sport'],
      [-1, 'Autre'],
    ],
    [],
  ]);
  expect(questions[0]).toMatchObject({ type: 7 });
  // The other choice went into a copy, so the original question still has its single choice.
  expect(form.questions[3]?.choices).toHaveLength(1);
});

// The spouse's names are cleared whatever the link is, while the community is cleared only by a
// refused one.
test.each([
  ['no link yet', undefined, { community: false, spouse: false, cleared: [2, 3] }],
  ['a member', 'Agent', { community: true, spouse: false, cleared: [2, 3] }],
  ['a spouse', 'Conjoint', { community: true, spouse: true, cleared: [2, 3] }],
  ['a refused link', 'Autre', { community: false, spouse: false, cleared: [2, 3, 4] }],
])('with %s the form asks what concerns the person', (_, label, expected) => {
  // readLink goes by the item's value and not its key, so a label is enough to make a link.
  const link = readLink(label ? [item(label)] : undefined, settings);
  expect({
    community: isAsked(COMMUNITY, link, settings),
    spouse: isAsked(SPOUSE_NAME, link, settings),
    cleared: questionsToClear(link, settings),
  }).toEqual(expected);
});

describe('the answers', () => {
  // The schema is put together as the form does it, one entry for each question id. This lets the
  // rule for a spouse's name find the link among its siblings.
  const schema = object(
    Object.fromEntries(form.questions.map((q) => [q.id, defineCustomQuestionSchema(q, settings)])),
  );
  const validate = useValidationResolver<OrgFormAnswers>(schema);

  test.each<[string, OrgFormAnswers, Record<string, string>]>([
    ['a mandatory question left out', {}, { [LINK]: 'mandatory-field' }],
    ['a spouse without a name', linked('Conjoint'), { [SPOUSE_NAME]: 'mandatory-field' }],
    ['a member without a name', linked('Agent'), {}],
    [
      'choices taken back',
      { ...linked('Agent'), [INTERESTS]: [] },
      { [INTERESTS]: 'at-least-one-response-field' },
    ],
  ])('are checked: %s', async (_, answers, messages) => {
    const { errors } = await validate(answers, undefined, {} as never);
    const found = Object.entries(errors).map(([id, error]) => [id, error?.message]);
    expect(Object.fromEntries(found)).toEqual(messages);
  });

  test('an empty other answer is refused, on no question of its own', async () => {
    const answers = { ...linked('Agent'), [INTERESTS]: [item('', -1)] };
    const { errors } = await validate(answers, undefined, {} as never);
    // The error belongs to the value inside the first item, so its key is '5[0].value' and not
    // '5'.
    expect(Object.keys(errors)).toEqual([`${INTERESTS}[0].value`]);
  });

  test('are sent by question, communities by their key', () => {
    // Each entry takes another way through the formatting: a list kept for a single item, several
    // ticks, the community's key, an empty text that is sent and an undefined answer that is left
    // out.
    const answers: OrgFormAnswers = {
      [LIST]: [item('one')],
      [INTERESTS]: [item('Sport', 9), item('Chess', -1)],
      [COMMUNITY]: [item('org a', 'a')],
      [SPOUSE_NAME]: '',
      3: undefined,
      ...linked('Agent'),
    };
    expect(buildAnswers(answers, settings)).toEqual([
      { formQuestionId: LINK, content: 'Agent' },
      { formQuestionId: SPOUSE_NAME, content: '' },
      { formQuestionId: COMMUNITY, content: 'a' },
      { formQuestionId: INTERESTS, content: ['Sport', 'Chess'] },
      { formQuestionId: LIST, content: ['one'] },
    ]);
  });
});
