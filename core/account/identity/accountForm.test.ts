/*
 * Checks what the identity form sends, what it reports as missing and which fields it shows. Three
 * accounts serve all the cases: a complete one, one run by a provider, and one without a first
 * name.
 */
import { type AccountData, accountV2 } from '../../session/accountV2';
import {
  type AccountFormValues,
  buildFormData,
  getAccountTemplateData,
  getDirtyData,
  getMissingFields,
} from './accountForm';

const accountWith = (identity: object, provider = false): AccountData => {
  // Running the reducer without a state gives its starting record, so the tests needn't spell out
  // each field.
  const { data } = accountV2(undefined, { type: 'start' });
  return {
    ...data,
    provider,
    identifier: { primary: 'ana', aliases: ['a', 'b'] },
    identity: { ...data.identity, firstname: 'Ana', lastname: 'Roy', ...identity },
  };
};

const own = accountWith({ anonymous: false });
/**
 * The first name is null here too, but with a provider the field is read-only and so isn't
 * reported as missing.
 */
const managed = accountWith({ firstname: null, anonymous: false }, true);
const nameless = accountWith({ firstname: null });

// Each row holds a title, the account, the edits, the identity expected to be sent and the fields
// expected to be missing. The emptied name shows that the two results are independent: " " is
// trimmed to "", which counts both as a change and as missing.
test.each<[string, AccountData, Partial<AccountFormValues>, object | undefined, string[]]>([
  ['nothing', own, {}, undefined, []],
  ['a space behind a name', own, { identity_firstname: 'Ana ' }, undefined, []],
  ['one name', own, { identity_lastname: 'Rey ' }, { lastname: 'Rey' }, []],
  [
    'identifier and secrecy',
    own,
    { identifier_primary: 'a', identity_anonymous: true },
    { login: 'a', anonymous: true },
    [],
  ],
  ['an emptied name', own, { identity_lastname: ' ' }, { lastname: '' }, ['identity_lastname']],
  ['nothing, without a first name', nameless, {}, undefined, ['identity_firstname']],
  ["a managed account's secrecy", managed, { identity_anonymous: true }, { anonymous: true }, []],
])('changing %s', (_, account, edits, sent, missing) => {
  const values = { ...buildFormData(account), ...edits };
  expect(getDirtyData(values, account).identity).toEqual(sent);
  expect(getMissingFields(values, account)).toEqual(missing);
});

test('secrecy and aliases show only to those who can choose them', () => {
  // Only the three text fields remain, since this account's record leaves anonymous undefined.
  expect(getAccountTemplateData(nameless)).toHaveLength(3);
  expect(getAccountTemplateData(own)[0]).toMatchObject({ helpOptions: { aliases: 'a, b' } });
  expect(getAccountTemplateData(managed)[0]?.help).toBeUndefined();
});
