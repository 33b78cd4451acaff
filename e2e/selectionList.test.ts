/*
 * Opens the list and the sphere picker by navigating to them inside the page, with a callback that
 * leaves what it is given in a global there. The tests press, type, close or go back, then read
 * that global to see what was handed over, if anything. It starts unset with each test's page, but
 * lasts from one opening to the next within a test.
 */
import type { Page } from '@playwright/test';
import { button, expect, pressTwice, test } from './app.ts';
import { start } from './session.ts';
import { goBack, readStacks } from './stacks.ts';

declare global {
  /** What the list has handed back. */
  var chosen: { value: string }[] | undefined;
}

test.beforeEach(async ({ page, platform }) => {
  await start(page, platform);
});

type List = { type: string; offered?: string[]; chosen?: string[]; labelHeaderRight?: string };

/**
 * The callback is built inside the page, since a function cannot be passed to evaluate. Texts
 * become items whose key and value are the same; type and labelHeaderRight go through as they are.
 */
async function open(page: Page, list: List) {
  await page.evaluate(({ offered = [], chosen = [], ...params }) => {
    const toItem = (value: string) => ({ key: value, value });
    kelvaroNavigation.navigate('Online', {
      screen: 'SelectorList',
      params: {
        ...params,
        title: 'Choix',
        initialValues: offered.map(toItem),
        values: chosen.map(toItem),
        action: (items: { value: string }[]) => {
          globalThis.chosen = items;
        },
      },
    });
  }, list);
  await expect(page.getByText('Choix')).toBeVisible();
}

const field = (page: Page) => page.getByRole('textbox');
const close = (page: Page) => button(page, 'Fermer').click();
/**
 * Null means that the callback never ran, which differs from an empty choice, given as an empty
 * list.
 */
const result = (page: Page) =>
  page.evaluate(() => globalThis.chosen?.map(({ value }) => value) ?? null);

const cities = ['Paris', 'Lyon', 'Lille'];

test('one value is chosen by a press, and none by closing', async ({ page }) => {
  await open(page, { type: 'select', offered: cities });
  await close(page);
  expect(await result(page)).toBeNull();
  // A second screen is put beneath the list, so that a double press that closed two screens would
  // show in the stack.
  await page.evaluate(() => kelvaroNavigation.navigate('UnifiedSearch'));
  await open(page, { type: 'select', offered: cities });
  await field(page).fill('LI');
  await expect(button(page, 'Paris')).toHaveCount(0);
  await pressTwice(button(page, 'Lille'));
  expect(await result(page)).toEqual(['Lille']);
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > UnifiedSearch');
});

test('several values are chosen and given back', async ({ page }) => {
  await open(page, { type: 'multiselect', offered: cities, chosen: ['Lyon'] });
  await button(page, 'Paris').click();
  // With the field empty, each press takes away one chosen value: Paris and Lyon both go. Lille is
  // then added, and Lyon is added and removed again, which leaves Lille alone.
  await field(page).press('Backspace');
  await field(page).press('Backspace');
  await button(page, 'Lille').click();
  await button(page, 'Lyon').click();
  await button(page, 'Lyon').click();
  await close(page);
  expect(await result(page)).toEqual(['Lille']);
});

test('the phone’s back gives up a choice of several', async ({ page }) => {
  await open(page, { type: 'multiselect', offered: cities, chosen: ['Lyon'] });
  await button(page, 'Paris').click();
  // Going back drops the choice, whereas the close button in the test above hands it over.
  await goBack(page);
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
  expect(await result(page)).toBeNull();
});

test('a confirmed choice counts only once it is confirmed', async ({ page }) => {
  // With a label for confirming, the close button no longer hands anything over. The second
  // opening starts afresh: Paris, pressed in the first, is not in the result.
  const list = { type: 'multiselect', offered: cities, labelHeaderRight: 'Valider' };
  await open(page, list);
  await expect(button(page, 'Valider')).toBeDisabled();
  await button(page, 'Paris').click();
  await close(page);
  expect(await result(page)).toBeNull();
  await open(page, list);
  await button(page, 'Lyon').click();
  await button(page, 'Valider').click();
  expect(await result(page)).toEqual(['Lyon']);
});

test('typed values join those offered', async ({ page }) => {
  await open(page, { type: 'list-suggest', offered: cities });
  // Typed key by key, so that the comma arrives as a key press and ends the value. Enter and the
  // suggestion's button do the same for the next two, and Enter on the field after that adds
  // nothing.
  await field(page).pressSequentially('Brest,');
  await field(page).fill('Nantes');
  await field(page).press('Enter');
  await field(page).fill('Quimper');
  await page.getByRole('button', { name: /« ?Quimper|"Quimper/ }).click();
  await field(page).press('Enter');
  await close(page);
  expect(await result(page)).toEqual(['Brest', 'Nantes', 'Quimper']);
});

test('the picker of a sphere hands over the last choice once it is confirmed', async ({ page }) => {
  await page.evaluate((offered) => {
    kelvaroNavigation.navigate('SpherePickerModal', {
      values: offered.map((key) => ({ key, content: () => key })),
      onPress: (value: string) => {
        // Appends rather than replaces, so a callback run twice by the double press would give
        // Lyon twice.
        globalThis.chosen = [...(globalThis.chosen ?? []), { value }];
      },
    });
  }, cities);
  const row = (name: string) => page.getByRole('radio', { name });
  await expect(row('Paris')).toBeVisible();
  await expect(button(page, 'VALIDER')).toHaveCount(0);
  await row('Paris').click();
  // A click near the top edge, away from the rows, must leave the picker open: the next row is
  // pressed right after it.
  await page.mouse.click(180, 20);
  await row('Lyon').click();
  await expect(page.getByRole('radio', { checked: true })).toHaveAccessibleName('Lyon');
  await pressTwice(button(page, 'VALIDER'));
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
  expect(await result(page)).toEqual(['Lyon']);
});
