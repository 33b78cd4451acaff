/*
 * Checks the invitations reducer against a list that already holds invitations 1 and 2: how pages,
 * answers and refusals change its rows and their order, how gaps in the platform's data are
 * filled, and how waiting ends without a connection.
 */
import { type InvitationEntity, initialInvitations, invitations } from './invitations';

const invitation = (id: number, changes: Partial<InvitationEntity> = {}): InvitationEntity => ({
  id,
  token: `t${id}`,
  status: 1,
  host: { login: 'ann' },
  sphere: null,
  ...changes,
});

const held = { ...initialInvitations, data: [invitation(1), invitation(2)], loaded: true };
const page = (currentPage: number, ...ids: number[]) => ({
  type: 'ADD_INVITATIONS',
  payload: { invitations: ids.map((id) => invitation(id)), pagination: { total: 3 } },
  meta: { currentPage },
});
/**
 * Only the message differs between the refusals, as the reducer decides by it whether the row
 * goes.
 */
const refusal = (message: string) => ({
  type: 'INVITATION_DECLINE_ERROR',
  payload: { code: 1, message },
  meta: { id: 1 },
});

// Page 2 brings 2 and 3, and 2 isn't doubled. An object as payload means joined, so row 1 goes; an
// empty array means waiting, so row 1 moves to the end, giving [2, 1].
test.each([
  ['the first page', page(1, 3), [3]],
  ['a later page', page(2, 2, 3), [1, 2, 3]],
  ['joining', { type: 'INVITATION_ACCEPT_COMMIT', payload: { sphere: {} }, meta: { id: 1 } }, [2]],
  ['asking to join', { type: 'INVITATION_ACCEPT_COMMIT', payload: [], meta: { id: 1 } }, [2, 1]],
  ['an answer to a withdrawn invitation', refusal('invitation-not-found'), [2]],
  ['another refusal', refusal('no-access'), [1, 2]],
])('the list after %s', (_, action, ids) => {
  expect(invitations(held, action).data.map(({ id }) => id)).toEqual(ids);
});

test('an invitation without a message, from an account that is gone, can be drawn', () => {
  const sent = { ...invitation(3), message: null, host: null };
  const payload = { invitations: [sent], pagination: { total: 1 } };
  const { data } = invitations(held, { ...page(1), payload });
  expect(data).toEqual([invitation(3, { message: '', host: { login: '', complete_name: '' } })]);
});

test('an accepted invitation that waits for its confirmation says so', () => {
  const action = { type: 'INVITATION_ACCEPT_COMMIT', payload: [], meta: { id: 1 } };
  // Status 2 is `ACCEPTED`; the rest of the record is unchanged.
  expect(invitations(held, action).data.at(-1)).toEqual(invitation(1, { status: 2 }));
});

test('a list that could not be asked for stops waiting', () => {
  // This start sets `loaded` to false, so the true below can only come from the lost connection.
  const state = invitations(held, { type: 'INVITATIONS_LOADING_START' });
  expect(invitations(state, { type: 'API_NO_CONNECTION' }).loaded).toBe(true);
});
