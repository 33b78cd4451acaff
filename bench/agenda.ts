import type { Page } from '@playwright/test';
import { countRowsDrawn, fill, openApp, type Stage, settle } from './lists.ts';
import type { Measure } from './measures';

const AGENDA = { scroller: '[data-testid="agenda"]', row: '[data-testid^="event "]' };
const FIRST = 101;

const countGroupings = (page: Page) =>
  page.evaluate(() => Number(Reflect.get(globalThis, 'kelvaroAgendaGroupings')));

const scrollTo = (page: Page, top: number) =>
  page.locator(AGENDA.scroller).evaluate((agenda, y) => agenda.scrollTo(0, y), top);

export async function measureAgenda(stage: Stage): Promise<Measure[]> {
  const page = await openApp(stage);
  await page.evaluate(() =>
    kelvaroNavigation.navigate('Calendar', { type: 'SPHERE_CALENDAR', externalId: 'maison' }),
  );
  await page.locator(AGENDA.row).first().waitFor();
  await fill(page, AGENDA, () => kelvaroStore.getState().events.allIds.length >= 300);
  await settle(page);

  const before = await countGroupings(page);
  await scrollTo(page, 5000);
  await settle(page);
  await page.getByRole('button', { name: 'Voir moins' }).click();
  await scrollTo(page, 0);
  await page.getByTestId(`event ${FIRST}`).waitFor();
  await page.evaluate(() =>
    kelvaroStore.dispatch({ type: 'SET_EVENT', event: { id: 9999, name: 'Of another calendar' } }),
  );
  await settle(page);
  const groupings = (await countGroupings(page)) - before;

  const rows = await countRowsDrawn(page, AGENDA, () =>
    page.evaluate(
      (id) => kelvaroStore.dispatch({ type: 'SET_EVENT', event: { id, name: 'Renamed' } }),
      FIRST,
    ),
  );
  await page.close();
  return [
    { name: 'agenda: rows drawn again when one of 300 events changes', value: rows, budget: 1 },
    {
      name: 'agenda: groupings by day while its events stay the same',
      value: groupings,
      budget: 0,
    },
  ];
}
