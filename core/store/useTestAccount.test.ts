import { hasTestAddress } from './useTestAccount';

test.each([
  ['review@store.test', '', false],
  ['review@store.test', 'review@.*|demo@store\\.test', true],
  ['preview@store.test', 'review@.*|demo@store\\.test', false],
  ['demo@store.test.org', 'review@.*|demo@store\\.test', false],
])('%s under the pattern %j: %s', (email, pattern, verdict) => {
  expect(hasTestAddress([{ email: 'ana@example.org' }, { email }], pattern)).toBe(verdict);
});
