import type { Browser, Page } from '@playwright/test';
import { button, expect, type Platform } from './app.ts';
import { signInAs } from './session.ts';

export const TRIO = '3c9d1f52-7b1e-4a60-9c41-5d2e8f7a1b03';
export const VETERANS = '8a4b6e10-2f3c-4d7e-b5a9-0c1d2e3f4a55';

/** Another person's phone, beside the test's own page. */
export async function openWindow(browser: Browser, platform: Platform, login: string, env = {}) {
  const page = await (await browser.newContext()).newPage();
  await page.addInitScript((build) => Object.assign(globalThis, { kelvaroTest: build }), {
    env: { ...platform.env, ...env },
  });
  await signInAs(page, platform, login);
  await page.goto('/');
  await expect(tab(page)).toBeVisible();
  return page;
}

export const tab = (page: Page) => page.getByRole('tab', { name: /^Discussions/ });

export const row = (page: Page, text: string) =>
  page.getByTestId(/^discussion /).filter({ hasText: text });

export const message = (page: Page, text: string | RegExp) =>
  page.getByTestId(/^dialog /).filter({ hasText: text });

export const field = (page: Page) => page.getByRole('textbox', { name: 'Écrire un message…' });

export async function openChat(page: Page, name: string) {
  await tab(page).click();
  await row(page, name).click();
  await expect(field(page)).toBeVisible();
}

/** Picks the people of a new discussion. The list offers everybody until it has searched. */
export async function choose(page: Page, logins: string[]) {
  for (const login of logins) {
    await page.getByRole('textbox').fill(login);
    await expect(page.getByText('1 résultat', { exact: true })).toBeVisible();
    await page.getByText(`@${login}`, { exact: true }).click();
  }
}

export async function send(page: Page, text: string) {
  await field(page).fill(text);
  await button(page, 'Envoyer').click();
}

export const say = ({ control }: Platform, login: string, discussionId: string, text: string) =>
  control('chat/write', { login, discussionId, text });

/** The texts that the store holds of a discussion, oldest first. */
export const heldTexts = (page: Page, discussionId: string) =>
  page.evaluate(
    (id) =>
      Object.values(kelvaroStore.getState().dialogs.entities)
        .filter(({ discussionId }) => discussionId === id)
        .sort((one, other) => one.time - other.time)
        .map(({ body }) => body),
    discussionId,
  );
