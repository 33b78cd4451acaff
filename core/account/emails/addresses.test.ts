/*
 * Checks the order in which addresses are listed and what counts as a single address.
 */
import type { EmailStatus } from '../../session/accountV2';
import { isOneAddress, sortEmails } from './addresses';

test('the primary address leads, then those to confirm; the others keep their order', () => {
  // The ids are the starting positions. The ranks are 3, 1, 3, 2, 3, so 1 and 3 lead and 0, 2, 4
  // follow as they stood.
  const statuses: EmailStatus[] = ['VALIDATED', 'PRIMARY', 'ACCEPTED', 'PENDING', 'VALIDATED'];
  const emails = statuses.map((status, index) => ({ id: String(index), email: '', status }));
  expect(sortEmails(emails).map(({ id }) => id)).toEqual(['1', '3', '0', '2', '4']);
});

test.each([
  ['ana+club@example.org', true],
  ['', false],
  ['ana', false],
  ['ana@example.org,bob@example.org', false],
])('%j is one address: %s', (text, verdict) => {
  expect(isOneAddress(text)).toBe(verdict);
});
