/*
 * Checks which address each contact detail opens, and when there are no details at all. Each row
 * of the table sets a single field and expects exactly one detail, with its value unchanged.
 */
import { getContactDetails } from './contactDetails';

const person = { login: 'ann', external_id: 'p1' };

test.each([
  ['phone', '+351 (0)910-000.128', 'tel:+3510910000128'],
  ['phone', '*21*0899#', 'tel:210899'],
  ['mobilphone', '06+12;ext=3', 'tel:06123'],
  ['phone', 'ask me', undefined],
  ['email', 'ann+club@example.org', 'mailto:ann%2Bclub@example.org'],
  ['email', 'ann@example.org?bcc=eve@example.org', 'mailto:ann@example.org'],
  ['email', 'ann@example.org%3Fbcc=eve', 'mailto:ann@example.org%253Fbcc%3Deve'],
  ['email', '?body=hello', undefined],
  ['email', 'ann\ud83d@example.org', 'mailto:ann%EF%BF%BD@example.org'],
  ['city', 'Dakar', undefined],
])('the %s "%s" opens %s', (field, value, address) => {
  const profile = { person, profile_detail_show: true, improved: { [field]: value } };
  expect(getContactDetails(profile)).toMatchObject([{ value, address }]);
});

test('details that are hidden or absent give no rows', () => {
  expect(getContactDetails({ person, improved: { city: 'Dakar' } })).toEqual([]);
  // An array in `improved` counts as no details.
  expect(getContactDetails({ person, profile_detail_show: true, improved: [] })).toEqual([]);
});
