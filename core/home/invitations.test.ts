/*
 * Runs the invitation actions through the app's own store against a stubbed platform, and reads
 * the outcome from the state and from the requests received. The tests with a store begin signed
 * in with a first page in place; where a request follows, the stub's answer is set before it is
 * sent. The last cases need no store and check how a link is read.
 */
import { startPlatformStub } from '../api/platformStub';
import { authActions } from '../session/auth';
import { createAppStore } from '../store/store';
import type { InvitationEntity } from '../tables/invitations';
import { acceptInvitation, declineInvitation, list, OPEN_INVITATIONS } from './invitations';
import { readInvitationLink } from './useDeeplinkInvitations';

jest.mock('../device/crashReports', () => ({ recordError: jest.fn() }));

/**
 * Shared by all tests. The cases expect exactly one request in `received`, so each test has to
 * begin with none.
 */
const platform = startPlatformStub();

/**
 * Holds just the fields these tests use; the cast covers the rest. The token follows the id, as in
 * `t1`.
 */
const invitation = (id: number, status: InvitationEntity['status'] = 1) =>
  ({ id, status, token: `t${id}`, host: { login: 'ana' }, sphere: null }) as InvitationEntity;

/** A signed-in store that lists these invitations. */
function start(invitations: InvitationEntity[], total = invitations.length) {
  const store = createAppStore();
  // In seconds, hence the division by 1000. It lies more than a day ahead, so the session can't
  // run out during a test.
  const expirationTimestamp = Date.now() / 1000 + 100_000;
  store.dispatch(
    authActions.loginSucceed({ login: 'ana', auth_token: 'token', expirationTimestamp }),
  );
  const payload = { invitations, pagination: { total } };
  // Put in as a first page. `total` equals the list's length unless a test claims that there are
  // more.
  store.dispatch({ type: 'ADD_INVITATIONS', payload, meta: { currentPage: 1 } });
  return store;
}

const refusal = (message: string) => ({ error: { code: 1, message, data: null } });

// Each row gives a name, the answer, the invitation, the platform's reply, what is still listed
// and the count. A reply of `[]` names no sphere: invitation 1 stays listed as accepted, though
// the count is 1. The refusal 'full' leaves both invitations and a count of 2, while
// 'invitation-not-found' settles the matter like a success.
test.each<[string, 'accept' | 'decline', InvitationEntity, object, string, number]>([
  [
    'a member at once',
    'accept',
    invitation(1),
    { result: { sphere: { external_id: 's' } } },
    '2',
    1,
  ],
  ['waiting for a member', 'accept', invitation(1), { result: [] }, '2 1:accepted', 1],
  ['accepted, but withdrawn', 'accept', invitation(1), refusal('invitation-not-found'), '2', 1],
  ['accepted, but refused', 'accept', invitation(1), refusal('full'), '1 2', 2],
  ['declined', 'decline', invitation(1), { result: null }, '2', 1],
  ['declined, and told so', 'decline', invitation(1), { result: true }, '2', 1],
  ['declined after all', 'decline', invitation(1, 2), { result: null }, '2', 1],
  ['declined, but refused', 'decline', invitation(1), refusal('late'), '1 2', 2],
])('%s', async (_, answer, answered, body, listed, count) => {
  platform.answer = () => ({ body });
  const store = start([answered, invitation(2)]);
  const enter = jest.fn();
  const send = () =>
    answer === 'accept'
      ? store.dispatch(acceptInvitation(answered, enter))
      : store.dispatch(declineInvitation(answered));
  // Sends the answer twice at once, like a double press. Both carry the same `press` key, and one
  // request is all that may go out.
  await Promise.all([send(), send()]);
  expect(platform.received).toHaveLength(1);

  const { invitations, account, spheres } = store.getState();
  // An accepted invitation prints as `1:accepted`, so the text checks order and status together.
  const names = invitations.data.map(({ id, status }) => (status === 2 ? `${id}:accepted` : id));
  expect(names.join(' ')).toBe(listed);
  expect(account.totalFlags).toBe(count);
  // True for the first row alone. The withdrawn one also leaves '2' but has no result, and the
  // declined ones leave '2' without a membership.
  const isMember = listed === '2' && 'result' in body && answer === 'accept';
  expect(enter).toHaveBeenCalledTimes(isMember ? 1 : 0);
  expect(spheres.allIds).toEqual(isMember ? ['s'] : []);
});

// Invitation 8 is on both pages, so 9, 8 followed by 8, 7 has to give 9, 8, 7.
test('the next page follows the last invitation, adds to the list and leaves the count', async () => {
  const store = start([invitation(9), invitation(8)]);
  const page = { invitations: [invitation(8), invitation(7)], pagination: { total: 2 } };
  platform.answer = () => ({ body: { result: page } });
  await store.dispatch(list({ ...OPEN_INVITATIONS, lastId: 8 }, 2));
  expect(decodeURIComponent(platform.received[0]?.url ?? '')).toContain('lastId=8');
  const { invitations, account } = store.getState();
  expect(invitations.data.map(({ id }) => id)).toEqual([9, 8, 7]);
  expect(invitations.loadMore).toBe(false);
  expect(account.totalFlags).toBe(2);
});

// One invitation of 26 says too little about how many wait, so the count stays at its initial 0.
test('a first page that is not the whole list leaves the count alone', () => {
  expect(start([invitation(1)], 26).getState().account.totalFlags).toBe(0);
});

// A link without an accept or decline part gives null, even if it ends in the same token.
test.each([
  ['https://nivora.test/invitation/accept/0/abc', { isAccepted: true, token: 'abc' }],
  ['https://nivora.test/invitation/decline/0/abc', { isAccepted: false, token: 'abc' }],
  ['nivora://abc', null],
])('%s', (link, answer) => {
  expect(readInvitationLink(link)).toEqual(answer);
});
