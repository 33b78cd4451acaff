/*
 * Checks the address pattern, the filtering and sorting of contacts, and their initials, with
 * contacts made by one small builder.
 */
import { isEmailAddress } from './emailAddress';
import { getInitials, keepInvitable } from './invitableContacts';

// Lengths are tried on both sides of a limit: 64 characters before the @ pass and 65 fail, a label
// of 63 passes and one of 64 fails. Five labels of 60 letters with their dots make 305 characters,
// and 310 with "a@" and "org", above the total of 254.
test.each([
  ["o'neil+club@mail.ex-ample.org", true],
  ['a`b@1.c2', true],
  [`${'a'.repeat(64)}@${'b'.repeat(63)}.org`, true],
  [`${'a'.repeat(65)}@b.org`, false],
  [`a@${'b'.repeat(64)}.org`, false],
  [`a@${`${'b'.repeat(60)}.`.repeat(5)}org`, false],
  ...['', ' a@b.org', 'a@b.org\n', 'a@b', 'a@b.c', 'a@b.1c', 'a@b.c--d', 'a@-b.org', 'a@b..org']
    .concat(['.a@b.org', 'a.@b.org', 'a..a@b.org', '`a@b.org', 'a@b.org,c@d.org', 'é@b.org'])
    .map((text): [string, boolean] => [text, false]),
])('%j is an address: %s', (text, isOne) => {
  expect(isEmailAddress(text)).toBe(isOne);
});

const contact = (givenName: string, familyName = '', emails = ['a@b.org']) => ({
  id: givenName,
  givenName,
  familyName,
  emails,
  thumbnail: '',
});

test('contacts keep their valid addresses, once each, and are sorted by code unit', () => {
  const kept = keepInvitable([
    contact('Émile'),
    contact('anne'),
    contact('Bob', '', ['none']),
    contact('Zoé', '', ['none', 'z@b.org', 'y@b.org', 'z@b.org']),
    contact(''),
  ]);
  // Bob is gone for want of a valid address. The others follow their first code units: none, then
  // Z (90), a (97) and É (201).
  expect(kept.map(({ givenName }) => givenName)).toEqual(['', 'Zoé', 'anne', 'Émile']);
  expect(kept[1]?.emails).toEqual(['z@b.org', 'y@b.org']);
});

test('initials come from both names, or from the one there is', () => {
  const contacts = [contact('anne', 'roy'), contact('', 'roy'), contact('anne'), contact('')];
  expect(contacts.map(getInitials)).toEqual(['AR', 'RO', 'AN', '']);
});
