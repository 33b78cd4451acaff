import type { Page } from '@playwright/test';
import { expect, pressTwice, test } from './app.ts';
import { signInAs } from './session.ts';
import { goBack, readStacks } from './stacks.ts';

declare global {
  /** What the list has handed back. */
  var chosen: { value: string }[] | undefined;
}

test.beforeEach(async ({ page, platform }) => {
  await platform.control('reset', {});
  await signInAs(page, platform, 'lea');
  await page.goto('/');
  await expect(page.getByRole('tab').first()).toBeVisible();
});

type List = { type: string; offered?: string[]; chosen?: string[]; labelHeaderRight?: string };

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
const entry = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const close = (page: Page) => entry(page, 'Fermer').click();
const result = (page: Page) =>
  page.evaluate(() => globalThis.chosen?.map(({ value }) => value) ?? null);

const cities = ['Paris', 'Lyon', 'Lille'];

test('one value is chosen by a press, and none by closing', async ({ page }) => {
  await open(page, { type: 'select', offered: cities });
  await close(page);
  expect(await result(page)).toBeNull();
  await page.evaluate(() => kelvaroNavigation.navigate('UnifiedSearch'));
  await open(page, { type: 'select', offered: cities });
  await field(page).fill('LI');
  await expect(entry(page, 'Paris')).toHaveCount(0);
  await pressTwice(entry(page, 'Lille'));
  expect(await result(page)).toEqual(['Lille']);
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > UnifiedSearch');
});

test('several values are chosen and given back', async ({ page }) => {
  await open(page, { type: 'multiselect', offered: cities, chosen: ['Lyon'] });
  await entry(page, 'Paris').click();
  await field(page).press('Backspace');
  await field(page).press('Backspace');
  await entry(page, 'Lille').click();
  await entry(page, 'Lyon').click();
  await entry(page, 'Lyon').click();
  await close(page);
  expect(await result(page)).toEqual(['Lille']);
});

test('the phone’s back gives up a choice of several', async ({ page }) => {
  await open(page, { type: 'multiselect', offered: cities, chosen: ['Lyon'] });
  await entry(page, 'Paris').click();
  await goBack(page);
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
  expect(await result(page)).toBeNull();
});

test('a confirmed choice counts only once it is confirmed', async ({ page }) => {
  const list = { type: 'multiselect', offered: cities, labelHeaderRight: 'Valider' };
  await open(page, list);
  await expect(entry(page, 'Valider')).toBeDisabled();
  await entry(page, 'Paris').click();
  await close(page);
  expect(await result(page)).toBeNull();
  await open(page, list);
  await entry(page, 'Lyon').click();
  await entry(page, 'Valider').click();
  expect(await result(page)).toEqual(['Lyon']);
});

test('typed values join those offered', async ({ page }) => {
  await open(page, { type: 'list-suggest', offered: cities });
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
        globalThis.chosen = [...(globalThis.chosen ?? []), { value }];
      },
    });
  }, cities);
  const row = (name: string) => page.getByRole('radio', { name });
  await expect(row('Paris')).toBeVisible();
  await expect(entry(page, 'VALIDER')).toHaveCount(0);
  await row('Paris').click();
  await page.mouse.click(180, 20);
  await row('Lyon').click();
  await expect(page.getByRole('radio', { checked: true })).toHaveAccessibleName('Lyon');
  await pressTwice(entry(page, 'VALIDER'));
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
  expect(await result(page)).toEqual(['Lyon']);
});
