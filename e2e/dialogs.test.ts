import type { Page } from '@playwright/test';
import { button, expect, pressTwice, test } from './app';

test.use({ locale: 'de-DE' });

const press = (page: Page, name: string) => button(page, name).click();

/** Opens one of the gallery's dialogs and waits until it stands still. */
async function open(page: Page, name: string) {
  await press(page, name);
  await expect(page.getByRole('dialog')).toHaveCount(1);
  return page.getByRole('dialog');
}

const expectNoDialog = (page: Page) => expect(page.getByRole('dialog')).toHaveCount(0);
const pressBeside = (page: Page) => page.mouse.click(180, 100);

test.beforeEach(async ({ page }) => {
  await page.goto('/?gallery');
  await expect(button(page, 'Alert')).toBeVisible();
});

test('a dialog closes before the one that its answer opens', async ({ page }) => {
  for (const [name, answer] of [
    ['Confirmation', 'Ja'],
    ['Alert: warning', 'Erneuern'],
    ['Action menu', 'Antworten'],
  ] as const) {
    await open(page, name);
    await press(page, answer);
    await expect(page.getByText('Weiter', { exact: true })).toBeVisible();
    await expect(page.getByRole('dialog')).toHaveCount(1);
    await press(page, 'OK');
    await expectNoDialog(page);
  }
});

test('a dialog answers once, however often it is pressed', async ({ page }) => {
  const dialog = await open(page, 'Confirmation');
  await pressTwice(dialog.getByRole('button', { name: 'Ja' }));
  await press(page, 'OK');
  await expectNoDialog(page);
  await expect(button(page, 'Alert')).toBeVisible();
});

test('an alert opens its other screen in place of its action', async ({ page }) => {
  await open(page, 'Alert: redirection');
  await press(page, 'OK');
  await expect(page.locator('iframe')).toBeVisible();
  await expect(page.getByText('never')).toHaveCount(0);
});

test('Escape does what a press beside the dialog does, or cancels', async ({ page }) => {
  for (const name of [
    'Alert',
    'Action menu',
    'Select picker',
    'Repliers: 3',
    'Repliers: loading',
  ]) {
    await open(page, name);
    await pressBeside(page);
    await expectNoDialog(page);
    await open(page, name);
    await page.keyboard.press('Escape');
    await expectNoDialog(page);
  }
  await page.clock.install();
  for (const name of ['Confirmation', 'Password', 'Abandon form', 'Account deletion']) {
    await open(page, name);
    await pressBeside(page);
    await page.clock.runFor(300);
    await expect(page.getByRole('dialog')).toHaveCount(1);
    await page.keyboard.press('Escape');
    await expectNoDialog(page);
  }
});

test('a select menu hands over its choice however it closes', async ({ page }) => {
  const dialog = await open(page, 'Select menu');
  await dialog.getByText('Täglich').click();
  await page.keyboard.press('Escape');
  await expect(page.getByText('chosen: D')).toBeVisible();

  await open(page, 'Select menu');
  await dialog.getByText('Wöchentlich').click();
  await pressBeside(page);
  await expectNoDialog(page);
  await expect(page.getByText('chosen: W')).toHaveCount(0);
});

test('a password check waits for the change it guards', async ({ page }) => {
  const dialog = await open(page, 'Password');
  const field = dialog.getByRole('textbox');
  await dialog.getByRole('button', { name: 'Bestätigen' }).click({ force: true });
  await expect(dialog).toBeVisible();
  await field.fill('geheim');
  await expect(field).toHaveAttribute('type', 'password');
  await dialog.getByRole('button', { name: 'Anzeigen' }).click();
  await expect(field).not.toHaveAttribute('type', 'password');
  await dialog.getByRole('button', { name: 'Bestätigen' }).click();
  await expect(dialog).toBeVisible();
  await expect(page.getByText('6 letters')).toBeVisible();
  await expectNoDialog(page);

  await open(page, 'Password: refused');
  await field.fill('falsch');
  await page.clock.install();
  await dialog.getByRole('button', { name: 'Bestätigen' }).click();
  await page.clock.runFor(2000);
  await expect(dialog.getByText('Bestätigen')).toBeVisible();
  await expect(field).toHaveValue('falsch');
});

test('a menu waits for its action and takes no other', async ({ page }) => {
  const dialog = await open(page, 'Action menu');
  const rows = dialog.getByRole('button', { name: /Antworten|Als ungelesen|Löschen/ });
  await rows.nth(1).click();
  for (const row of await rows.all()) await expect(row).toBeDisabled();
  await expectNoDialog(page);
  await expect(page.getByText('deleted')).toHaveCount(0);
});

test('turning the wheel chooses a value', async ({ page }) => {
  const dialog = await open(page, 'Select picker');
  await expect(dialog.getByRole('radio', { checked: true })).toHaveText('Erledigt');
  await dialog.getByRole('radiogroup').hover();
  await page.mouse.wheel(0, -80);
  await expect(dialog.getByRole('radio', { checked: true })).toHaveText('In Bearbeitung');
  await expect(page.getByText('chosen: 1')).toBeVisible();
  await dialog.getByRole('radio', { name: 'Verworfen' }).click();
  await expect(page.getByText('chosen: 4')).toBeVisible();

  await dialog.evaluate((card) => {
    const wheel = card.querySelector('[role=radiogroup]') as HTMLElement;
    const cross = card.querySelector('[aria-label=Schließen]') as HTMLElement;
    wheel.addEventListener('scroll', () => setTimeout(() => cross.click()), { once: true });
    wheel.scrollTop = 0;
  });
  await expectNoDialog(page);
  await expect(page.getByText('chosen: 0')).toBeVisible();
});

test('a pressed row is chosen even if the wheel closes on its way there', async ({ page }) => {
  await page.clock.install();
  const dialog = await open(page, 'Select picker');
  await dialog.getByRole('radio', { name: 'In Bearbeitung' }).evaluate((row: HTMLElement) => {
    const cross = document.querySelector('[role=dialog] [aria-label=Schließen]') as HTMLElement;
    const closeSoon = () => setTimeout(() => cross.click());
    row.closest('[role=radiogroup]')?.addEventListener('scroll', closeSoon, { once: true });
    row.click();
  });
  await expectNoDialog(page);
  await page.clock.runFor(1000);
  await expect(page.getByText('chosen: 1')).toBeVisible();
});

test('the Tab key stays inside a dialog and returns to where it was', async ({ page }) => {
  const opener = page.getByRole('button', { name: 'Confirmation', exact: true });
  await opener.focus();
  await page.keyboard.press('Enter');
  const dialog = page.getByRole('dialog');
  await expect(dialog).toBeVisible();
  for (const key of ['Tab', 'Tab', 'Tab', 'Shift+Tab', 'Shift+Tab', 'Shift+Tab']) {
    await page.keyboard.press(key);
    await expect(dialog.locator(':focus')).toHaveCount(1);
  }
  await pressBeside(page);
  await page.keyboard.press('Shift+Tab');
  await expect(dialog.getByRole('button').last()).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(opener).toBeFocused();
});

test('a dialog that fails says so and can be left', async ({ page }) => {
  const alerts: string[] = [];
  page.on('dialog', (alert) => {
    alerts.push(alert.message());
    alert.accept();
  });
  await open(page, 'Failing dialog');
  await expect.poll(() => alerts).toHaveLength(1);
  await pressBeside(page);
  await expectNoDialog(page);
  expect(alerts).toHaveLength(1);
});

test('only web addresses load in the in-app page', async ({ page }) => {
  await press(page, 'Web page: refused');
  await expect(page.getByText('Ungültiger Link: javascript:alert(1)')).toBeVisible();
  await expect(page.locator('iframe')).toHaveCount(0);
});
