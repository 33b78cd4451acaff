import { initialMembers, members } from './members';

test('members are listed once, and asked for until all are here', () => {
  const page = (currentPage: number, ...logins: string[]) => ({
    type: 'ADD_MEMBERS',
    payload: { data: logins.map((login) => ({ login })), pagination: { total: 3 } },
    meta: { currentPage },
  });
  const first = members(initialMembers, page(1, 'ann', 'bob'));
  expect(first).toMatchObject({ loadMore: true, total: 3 });
  const second = members(first, page(2, 'bob', 'cid'));
  expect(second.data).toEqual([{ login: 'ann' }, { login: 'bob' }, { login: 'cid' }]);
  expect(second).toMatchObject({ loadMore: false, currentPage: 2 });

  const withoutNews = members(first, page(2, 'bob'));
  expect(withoutNews.loadMore).toBe(false);
  const refreshed = members(members(initialMembers, page(2, 'ann', 'bob')), page(1, 'ann'));
  expect(refreshed).toMatchObject({ loadMore: true, currentPage: 2 });
});
