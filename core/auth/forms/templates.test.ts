/*
 * Checks the sign-up and renewal templates without rendering a form. The constraints of a template
 * are joined into one yup schema and run through the resolver that the live forms use, so the
 * results are the messages and cleaned values a form would get. The help texts built from a
 * password policy are checked on their own.
 */
import { object } from 'yup';
import { useValidationResolver as createResolver } from '../useValidationResolver';
import { buildHelp, getFormTemplateData as renewalTemplate } from './useRenewPasswordForm';
import { getFormTemplateData as signUpTemplate } from './useSignupForm';
import type { FormTemplateField } from './useTemplateForm';

function validate(template: FormTemplateField[], values: Record<string, string>) {
  const schema = object(Object.fromEntries(template.map((field) => [field.id, field.constraints])));
  return createResolver(schema)(values, undefined, { fields: {} } as never);
}

/** The message under each field that is wrong. */
async function messages(template: FormTemplateField[], values: Record<string, string>) {
  const { errors } = await validate(template, values);
  return Object.fromEntries(Object.entries(errors).map(([id, error]) => [id, error?.message]));
}

const person = { sname: 'Durand', fname: 'Zoé', login: 'zoe' };

// The first password has exactly 12 characters, with a capital and a digit. The second lacks the
// capital and the third has 11 characters. In the fourth, 'É' isn't within A-Z.
test.each([
  ['Abcdefghijk1', {}],
  ['abcdefghijk1', { password: 'invalid-field' }],
  ['Abcdefghij1', { password: 'invalid-field' }],
  ['Éabcdefghij1', { password: 'invalid-field' }],
  // Of several failing rules, the last one is told.
  ['', { password: 'invalid-field' }],
])('signing up with the password "%s"', async (password, expected) => {
  expect(await messages(signUpTemplate(), { ...person, password })).toEqual(expected);
});

test.each([
  ['', {}],
  ['zoe@nivora.test', {}],
  ['zoe@', { email: 'invalid-field' }],
])('signing up with the address "%s"', async (email, expected) => {
  const values = { ...person, password: 'Abcdefghijk1', email };
  expect(await messages(signUpTemplate(), values)).toEqual(expected);
});

// The schemas of the login and the address trim, and the resolver gives back what the schema made
// of the values. The password has no trim, so its spaces come back as typed.
test('what a phone keyboard adds to a login or an address is not sent', async () => {
  const typed = { ...person, password: ' Abcdefghijk1 ', login: 'zoe ', email: 'zoe@nivora.test ' };
  const { values } = await validate(signUpTemplate(), typed);
  expect(values).toEqual({ ...typed, login: 'zoe', email: 'zoe@nivora.test' });
});

const digits = { regex: true, html5Pattern: '[0-9]{2}' };

// The pattern isn't anchored: 'a12b' passes because '12' stands within it. '[' doesn't compile, so
// it adds no rule at all.
test.each([
  ['in its middle', digits, 'a12b', 'a12b', {}],
  ['nowhere', digits, 'ab', 'ab', { newPassword: 'invalid-field' }],
  ['nowhere, as mere advice', { ...digits, regex: false }, 'ab', 'ab', {}],
  ['that nobody can read', { regex: true, html5Pattern: '[' }, 'ab', 'ab', {}],
  ['not known yet', undefined, 'ab', 'ba', { confirmPassword: 'passwords-not-matching' }],
  ['nowhere, being empty', digits, '', '', { newPassword: 'mandatory-field' }],
])('a new password that matches the pattern %s', async (_, policy, next, confirmed, expected) => {
  const values = { oldPassword: 'x', newPassword: next, confirmPassword: confirmed };
  expect(await messages(renewalTemplate(policy), values)).toEqual(expected);
});

test('the help names the length, then each kind of character', () => {
  const start = ['renew-constraints-must-contains', 'renew-constraints-characters'];
  expect(buildHelp()).toBeUndefined();
  expect(buildHelp({ minLength: 8 })).toEqual(start);
  expect(buildHelp({ constraintMasks: [8, 1] })).toEqual([
    ...start,
    'renew-constraints-8',
    'renew-constraints-1',
  ]);
});
