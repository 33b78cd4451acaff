import type { Page } from '@playwright/test';
import { expect, test } from './app';
import { enterPortal } from './portals';
import { start } from './session.ts';
import { enterSphere, goBack, openRoute, readStacks } from './stacks';

const openCalendar = (page: Page, params: object) => openRoute(page, 'Calendar', params);
const ofSphere = (externalId: string) => ({
  type: 'SPHERE_CALENDAR',
  externalId,
  routeKey: externalId,
});
const day = (page: Page, number: number) =>
  page.getByRole('button', { name: new RegExp(`^\\S+ ${number} [^\\d]+$`) });
const shown = (page: Page, text: string | RegExp) =>
  page.getByText(text, { exact: true }).filter({ visible: true });

/** A page may come in behind a fast scroll: from the list's end it starts again. */
async function scrollTo(page: Page, name: string) {
  await page.getByTestId('agenda').evaluate(async (agenda, text) => {
    while (!agenda.textContent?.includes(text)) {
      const isAtEnd = agenda.scrollTop + agenda.clientHeight >= agenda.scrollHeight - 1;
      agenda.scrollTop = isAtEnd ? 0 : agenda.scrollTop + 500;
      await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)));
    }
  }, name);
  await expect(shown(page, name).first()).toBeVisible();
}

test.beforeEach(async ({ page, platform }) => {
  await start(page, platform);
});

test('a full month is paged without a gap, around a visited day and another calendar', async ({
  page,
  platform,
}) => {
  await openCalendar(page, ofSphere('maison'));
  await expect(shown(page, 'Portugais 1')).toBeVisible();
  await day(page, 20).click();
  await expect(shown(page, 'Chorale 229')).toBeVisible();
  await day(page, 27).click();
  await expect(shown(page, 'Aucun événement prévu ce jour')).toBeVisible();
  await day(page, 27).click();

  await openCalendar(page, ofSphere('potager'));
  await expect(shown(page, 'Aucun événement prévu ce mois-ci')).toBeVisible();
  await goBack(page);
  await expect(shown(page, 'Portugais 1')).toBeVisible();

  await page.getByRole('button', { name: 'Voir moins' }).click();
  await platform.control('faults', { kind: 'status', path: '/event/list' });
  await scrollTo(page, 'Connexion indisponible');
  // The page lands above the visited day, and the list stays with that day: back to the top after it.
  const agenda = page.getByTestId('agenda');
  const height = () => agenda.evaluate(({ scrollHeight }) => scrollHeight);
  const withoutPage = await height();
  await page.getByRole('button', { name: 'Réessayer' }).click();
  await expect.poll(height).toBeGreaterThan(withoutPage + 1000);
  await expect(async () => {
    await agenda.evaluate((list) => list.scrollTo(0, 0));
    await expect(shown(page, 'Portugais 1')).toBeInViewport({ timeout: 200 });
  }).toPass();
  await scrollTo(page, 'Couture 45');
});

test('only the month on screen counts, and a lost one comes with the network', async ({
  page,
  platform,
}) => {
  await platform.control('faults', {
    kind: 'refuse',
    path: '/event/calendar',
    message: 'error-no-permission',
  });
  await openCalendar(page, { type: 'ORG_CALENDAR', id: 1 });
  await expect(shown(page, /pas les droits/)).toBeVisible();
  await page.getByRole('button', { name: 'Réessayer' }).click();
  await expect(shown(page, 'Portugais 1')).toBeVisible();

  await platform.control('faults', { kind: 'late', path: '/event/calendar', delay: 1000 });
  const late = page.waitForRequest(/event\/calendar/).then((request) => request.response());
  await page.getByRole('button', { name: 'Mois suivant' }).click();
  await expect(shown(page, 'Portugais 1')).toHaveCount(0);
  await page.getByRole('button', { name: 'Mois suivant' }).click();
  await late;
  await expect(shown(page, 'Aucun événement prévu ce mois-ci')).toBeVisible();

  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'Mois suivant' }).click();
  await page.getByRole('button', { name: 'Mois précédent' }).click();
  await expect(page.getByRole('button', { name: 'Réessayer' })).toBeVisible();
  await page.context().setOffline(false);
  await expect(shown(page, 'Aucun événement prévu ce mois-ci')).toBeVisible();
});

test('a calendar that is open in two stacks stays when the upper one closes', async ({ page }) => {
  await enterPortal(page, 1, 'CalendarPortal');
  await expect(shown(page, 'Portugais 1')).toBeVisible();
  await enterSphere(page, 'maison');
  await expect.poll(() => readStacks(page)).toContain('maison: SphereBottomTab');
  await enterPortal(page, 1, 'CalendarPortal');
  await expect(shown(page, 'Portugais 1')).toBeVisible();
  await page.getByRole('button', { name: 'Mois suivant' }).click();
  await page.getByRole('button', { name: 'Retour' }).click();
  await goBack(page);
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > PortalBottomTab');
  await expect(shown(page, 'Portugais 1')).toBeVisible();
});

test('days keep their marks until their events have come, whatever their pages are counted by', async ({
  page,
}) => {
  const at = (date: number) => Math.floor(new Date().setDate(date) / 1000);
  const event = { trune_id: 1, name: 'Réunion', type: 0 };
  const events = [1, 3].map((id) => ({
    ...event,
    id,
    timestamp_from: at(id),
    timestamp_to: at(id),
  }));
  const calendar = [1, 2, 3, 20].map((date) => ({ date: at(date) }));
  const result = { calendar, events, pagination: { total: 3, lastId: 900 } };
  await page.route('**/event/calendar*', (route) => route.fulfill({ json: { result } }));
  await page.route('**/event/list*', () => undefined);
  await openCalendar(page, ofSphere('cafe'));
  await expect(shown(page, 'Réunion')).toHaveCount(2);
  await expect(day(page, 20)).toHaveAccessibleName(/Événements$/);
  await expect(day(page, 2)).not.toHaveAccessibleName(/Événements$/);
});
