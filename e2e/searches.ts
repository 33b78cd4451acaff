/*
 * Finds the search field, its opening button and its results, each result by the key in its test
 * id.
 */
import type { Page } from '@playwright/test';

export const field = (page: Page) => page.getByRole('textbox', { name: 'Rechercher' });
export const result = (page: Page, key: string) => page.getByTestId(`result ${key}`);
export const results = (page: Page) => page.getByTestId(/^result /);
export const openSearch = (page: Page) => page.getByRole('button', { name: /^Rechercher/ }).click();
