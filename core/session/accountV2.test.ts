import { accountV2 } from './accountV2';

const fulfilled = (name: string, payload: unknown, arg?: object) => ({
  type: `accountV2/${name}/fulfilled`,
  payload,
  meta: { arg },
});

test.each([
  ['without a result', null],
  ['that a reload has brought already', { id: '1', email: 'a@b.test', status: 'PENDING' }],
])('a new address %s changes nothing', (_, answer) => {
  const emails = [{ id: '1', email: 'a@b.test', status: 'PENDING' }];
  const loaded = accountV2(undefined, fulfilled('accountGet', { contact: { emails } }));
  expect(accountV2(loaded, fulfilled('emailAdded', answer)).data).toBe(loaded.data);
});

test('an account has one primary address', () => {
  const statuses = ['PRIMARY', 'ACCEPTED', 'PENDING'];
  const emails = statuses.map((status, index) => ({ id: String(index), email: 'x', status }));
  const answer = { contact: { emails, phones: [] } };
  const loaded = accountV2(undefined, fulfilled('accountGet', answer));
  const after = (id: string) =>
    accountV2(loaded, fulfilled('primaryEmailSet', null, { id })).data.contact.emails.map(
      ({ status }) => status,
    );
  expect(after('1')).toEqual(['ACCEPTED', 'PRIMARY', 'PENDING']);
  expect(after('0')).toEqual(statuses);
});

test.each([
  [{}, []],
  [{ identity: null, contact: null, notifications: null }, []],
  [{ contact: { emails: { 1: 'one' } } }, ['one']],
])('an account that comes as %j has all that its screens read', (answer, emails) => {
  const { data } = accountV2(undefined, { type: 'start' });
  const loaded = accountV2(undefined, fulfilled('accountGet', answer));
  expect(loaded.data).toEqual({ ...data, contact: { ...data.contact, emails } });
});
