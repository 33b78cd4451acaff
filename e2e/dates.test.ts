import { expect, returnToApp, test } from './app';
import { post } from './posts';
import { signInAs } from './session';
import { enterSphere } from './stacks';
import { writeAs } from './threads';

const DAY_MS = 24 * 3_600_000;

test.beforeEach(async ({ page, platform }) => {
  await signInAs(page, platform, 'lea');
});

test('a feed that stayed open overnight knows that it is another day', async ({
  page,
  platform,
}) => {
  const id = await writeAs(platform, 'kofi', 'Bonne nuit !', { sphere_id: 'cafe' });
  await page.goto('/');
  await expect(page.getByText('Maison du réseau')).toBeAttached();
  await enterSphere(page, 'cafe');
  await expect(post(page, id)).toContainText('Aujourd’hui à');
  await page.clock.setSystemTime(Date.now() + DAY_MS);
  await returnToApp(page);
  await expect(post(page, id)).toContainText('Hier à');
});

/** An event on one day of October 2026, from 00:00 to 23:59 in Paris. */
const wholeDay = (id: number, name: string, from: string, to: string) => ({
  id,
  trune_id: id,
  name,
  type: 0,
  timestamp_from: Date.parse(`2026-10-${from}`) / 1000,
  timestamp_to: Date.parse(`2026-10-${to}`) / 1000,
});
const events = [
  wholeDay(1, 'Troc', '13T22:00Z', '14T21:59Z'),
  // The clocks go back on that day in Europe alone.
  wholeDay(2, 'Brocante', '24T22:00Z', '25T22:59Z'),
];

for (const timezoneId of ['Europe/Lisbon', 'America/New_York', 'Asia/Tokyo']) {
  test.describe(`in ${timezoneId}`, () => {
    test.use({ timezoneId });

    test('a whole day in Paris is one day, and the same', async ({ page }) => {
      await page.route('**/event/calendar*', (route) =>
        route.fulfill({ json: { result: { calendar: [], events, pagination: { total: 2 } } } }),
      );
      await page.clock.setSystemTime(Date.parse('2026-10-10T12:00Z'));
      await page.goto('/');
      await expect(page.getByText('Maison du réseau')).toBeAttached();
      await page.evaluate(() =>
        kelvaroNavigation.navigate('Calendar', {
          type: 'SPHERE_CALENDAR',
          externalId: 'cafe',
          routeKey: 'cafe',
        }),
      );
      const agenda = page.getByTestId('agenda');
      await expect(agenda.getByRole('heading')).toHaveText(['mercredi 14', 'dimanche 25']);
      await expect(agenda.getByText('Toute la journée', { exact: true })).toHaveCount(2);
    });
  });
}
