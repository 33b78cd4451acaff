import type { Page } from '@playwright/test';
import { button, expect, type Platform, test } from './app.ts';
import { start } from './session.ts';
import { openRoute } from './stacks.ts';

/** Whole days in October 2026, from 00:00 to 23:59 by the clocks in Paris. These change on the 25th. */
const wholeDays = (id: number, name: string, from: string, to: string) => ({
  id,
  trune_id: id,
  name,
  type: 0,
  timestamp_from: Date.parse(`2026-10-${from}T00:00+0${Number(from) > 25 ? 1 : 2}:00`) / 1000,
  timestamp_to: Date.parse(`2026-10-${to}T23:59+0${Number(to) < 25 ? 2 : 1}:00`) / 1000,
});
const meeting = wholeDays(1, 'Journée du réseau', '14', '14');
const events = [
  meeting,
  wholeDays(2, 'Salon du livre', '20', '22'),
  wholeDays(3, 'La longue nuit', '25', '25'),
  wholeDays(4, 'Journée des langues', '28', '28'),
];

/** The platform marks each day on which something is going on by the clocks of the phone. */
const calendar = events.flatMap(({ timestamp_from: from, timestamp_to: to }) =>
  Array.from({ length: Math.ceil((to - from) / 3600) }, (_, hour) => ({
    date: from + hour * 3600,
  })),
);

async function openCalendar(page: Page, platform: Platform, now: string) {
  const result = { calendar, events, pagination: { total: events.length } };
  await page.route('**/event/calendar*', (route) => route.fulfill({ json: { result } }));
  await page.route('**/event/get*', (route) => route.fulfill({ json: { result: meeting } }));
  await page.clock.setSystemTime(Date.parse(now));
  await start(page, platform);
  const ofSphere = { type: 'SPHERE_CALENDAR', externalId: 'cafe', routeKey: 'cafe' };
  await openRoute(page, 'Calendar', ofSphere);
}

for (const timezoneId of ['Europe/Lisbon', 'America/New_York', 'Asia/Tokyo', 'Pacific/Auckland']) {
  test.describe(`in ${timezoneId}`, () => {
    test.use({ timezoneId });

    test('whole days in Paris are marked and listed under the same dates', async ({
      page,
      platform,
    }) => {
      await openCalendar(page, platform, '2026-10-10T12:00Z');
      const marked = button(page, /, Événements$/);
      const listed = page.getByTestId('agenda').getByRole('heading');
      const days = [
        'mercredi 14',
        'mardi 20',
        'mercredi 21',
        'jeudi 22',
        'dimanche 25',
        'mercredi 28',
      ];
      const read = async () => ({
        marked: await marked.evaluateAll((all) =>
          all.map((day) => day.getAttribute('aria-label')?.replace(/ octobre.*/, '')),
        ),
        listed: await listed.allTextContents(),
      });
      await expect.poll(read).toEqual({ marked: days, listed: days });
    });
  });
}

test.describe('in America/Los_Angeles', () => {
  test.use({ timezoneId: 'America/Los_Angeles' });

  test('a whole day in Paris can be answered until it has ended here too', async ({
    page,
    platform,
  }) => {
    await openCalendar(page, platform, '2026-10-14T15:30-07:00');
    await page.getByTestId('event 1').click();
    await expect(button(page, 'Participer')).toBeVisible();
  });
});
