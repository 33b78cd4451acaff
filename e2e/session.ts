import type { Page } from '@playwright/test';
import { expect, type Platform } from './app.ts';

type Session = { token: string; expires: number };

/** Lets the app start with a session, saved as the app saves one. Call it before the page opens. */
export async function signInAs(page: Page, { control }: Platform, login: string, canPass = true) {
  const session = (await control('sessions/open', { login })) as Session;
  await page.addInitScript(
    ({ token, expires, login: name, canPass }) => {
      if (sessionStorage.getItem('has-started')) return;
      sessionStorage.setItem('has-started', 'yes');
      const save = (key: string, value: unknown) =>
        localStorage.setItem(`store:${key}`, JSON.stringify(value));
      save('session', 1);
      save('auth', { isConnected: true, login: name, expirationTimestamp: expires });
      save('purgatory', { status: { isFetching: false, canPass, cases: [], error: false } });
      sessionStorage.setItem('session', JSON.stringify({ session: 1, accessToken: token }));
    },
    { ...session, login, canPass },
  );
}

/** Opens the app on the home of that person. */
export async function start(page: Page, platform: Platform, login = 'lea') {
  await signInAs(page, platform, login);
  await page.goto('/');
  await expect(page.getByText('Bienvenue à bord').first()).toBeAttached();
}
