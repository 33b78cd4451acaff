/*
 * Runs the menu article request against a local platform with a real store, and checks that
 * success and refusal land under the right place and widget.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { type Platform, startPlatform } from '../../../local-platform/startPlatform';
import { NativeConfig } from '../../config/nativeConfig';
import { authActions } from '../../session/auth';
import { createAppStore } from '../../store/store';
import { fetchOrgWidgetMenuArticle } from './requests';

let platform: Platform;
let stop: () => void;

// The two client values are assigned last, so they win over the platform's own. Starting may take
// up to 30 seconds.
beforeAll(async () => {
  ({ platform, stop } = await startPlatform());
  Object.assign(NativeConfig, platform.env, {
    CLIENT_ID: 'nivora-mobile',
    CLIENT_TOKEN: 'local-platform',
  });
}, 30_000);
afterAll(() => stop());

test("a menu's article, or its refusal, is kept under the widget's id", async () => {
  const login = 'kofi';
  const { token, expires } = (await platform.control('sessions/open', { login })) as {
    token: string;
    expires: number;
  };
  const store = createAppStore();
  const session = { login, auth_token: token, expirationTimestamp: expires };
  store.dispatch(authActions.loginSucceed(session) as UnknownAction);

  await store.dispatch(fetchOrgWidgetMenuArticle('portal', 4, 302));
  // The refusal must not reject the dispatch, since nothing catches it here; it is read from the
  // error branch instead, under widget 5.
  await store.dispatch(fetchOrgWidgetMenuArticle('portal', 5, 307));
  expect(store.getState().widgets.portal).toMatchObject({
    data: { byWidget: { 4: { id: 302, title: 'Préparer son départ' } } },
    error: { byWidget: { 5: { message: 'error-no-permission' } } },
  });
});
