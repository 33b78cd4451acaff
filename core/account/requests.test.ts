/*
 * Checks loadAccount against a small real store, with only the account request mocked. The first
 * test lets two loads overlap and answers the older one last; the second gives an empty answer
 * after a good one.
 */
import { configureStore } from '@reduxjs/toolkit';
import { type AccountData, accountV2 } from '../session/accountV2';
import { auth } from '../session/auth';
import { RestApi } from '../session/restApi';
import type { AppStore } from '../store/store';
import { loadAccount } from './requests';

const createStore = () => configureStore({ reducer: { auth, accountV2 } }) as unknown as AppStore;
const named = (primary: string) => ({ identifier: { primary } }) as AccountData;
const get = jest.spyOn(RestApi.me.account, 'get');

test('of two loads the later one counts, for those who wait for the earlier too', async () => {
  const { dispatch, getState } = createStore();
  // Held open so that the test decides when the older answer arrives.
  const slow = Promise.withResolvers<AccountData>();
  get.mockReturnValueOnce(slow.promise).mockResolvedValueOnce(named('new'));
  const earlier = dispatch(loadAccount());
  // Gives the first load time to send its request. The mocked answers are handed out in order of
  // the calls, so the first load must take the slow one before the second calls it off.
  await new Promise((resolve) => setTimeout(resolve));
  dispatch(loadAccount());
  expect(await earlier).toBeUndefined();
  // The outdated answer comes in after the new record is stored, and must not replace it.
  slow.resolve(named('old'));
  await new Promise((resolve) => setTimeout(resolve));
  expect(getState().accountV2.data).toMatchObject(named('new'));
});

test.each([null, undefined])('an answer that is %s fails, and keeps the record', async (answer) => {
  const { dispatch, getState } = createStore();
  get.mockResolvedValueOnce(named('ana')).mockResolvedValueOnce(answer as never);
  await dispatch(loadAccount());
  expect(await dispatch(loadAccount())).toBeDefined();
  expect(getState().accountV2.data).toMatchObject(named('ana'));
});
