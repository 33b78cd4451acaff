import type { UnknownAction } from '@reduxjs/toolkit';
import { type RootState, rootReducer } from './rootReducer';

const box = { extId: 's', of: 's' };
const entries = (state: RootState) => state.box.s?.data;
const fulfilled = (name: string) => (payload: unknown) => ({ type: `${name}/fulfilled`, payload });

test.each<[string, (list: unknown) => UnknownAction, (state: RootState) => unknown]>([
  ['a box', (children) => ({ type: 'ADD_BOX_SUCCESS', payload: { children }, meta: box }), entries],
  [
    'a folder',
    (children) => ({ type: 'ADD_CHILDREN_SUCCESS', payload: { children }, meta: box }),
    entries,
  ],
  [
    'communities',
    (payload) => ({ type: 'FETCH_SUB_ORGANIZATIONS_SUCCESS', payload }),
    ({ federations }) => federations.suborganizations,
  ],
  [
    'roles',
    (roles) => ({ type: 'FETCH_ROLES_SUCCESS', payload: { roles }, meta: { id: 1 } }),
    ({ orgs }) => orgs.byId[1]?.roles,
  ],
  ['notices', fulfilled('account/getNotices'), ({ account }) => account.notices],
  ['own requests', fulfilled('account/getRequests'), ({ account }) => account.pendingRequests],
  ['charters', fulfilled('notices/getNotice'), ({ notices }) => notices.data],
])('a list with a gap comes as a record, and stays a list: %s', (_, toAction, read) => {
  const open = rootReducer(undefined, { type: 'ADD_BOX_START', meta: box });
  expect(read(rootReducer(open, toAction({ 0: 'one', 2: 'two' })))).toEqual(['one', 'two']);
});
