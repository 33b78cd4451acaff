import type { Page } from '@playwright/test';
import { PASSWORD } from '../local-platform/accounts.ts';
import { button, expect } from './app.ts';

export const CORE_HOME = { coreScreens: ['Login'] };

export const press = (page: Page, name: string) => button(page, name).click();

/** The screens beneath keep their fields. */
export async function fill(page: Page, texts: Record<string, string>) {
  for (const [placeholder, text] of Object.entries(texts)) {
    const field = page.getByPlaceholder(placeholder, { exact: true });
    await field.filter({ visible: true }).last().fill(text);
  }
}

export async function signIn(page: Page, login: string, password = PASSWORD) {
  await fill(page, { Identifiant: login, 'Mot de passe': password });
  await press(page, 'Se connecter');
}

/** This build hides the sign-in form behind a long press on its credit line. */
export async function openForm(page: Page) {
  await page.getByText('Conçu par').hover();
  await page.mouse.down();
  await expect(page.getByPlaceholder('Identifiant')).toBeVisible();
  await page.mouse.up();
}
