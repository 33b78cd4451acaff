/*
 * Measures how smoothly two long lists of people scroll, and how many contact rows are drawn again
 * when one contact changes. The platform gets its 3,000 strangers before the app opens, so both
 * lists can load them. One page serves both halves in turn: the sphere's members are filled and
 * scrolled, then a reload drops what the page held in memory before the contacts open.
 */
import { feed } from '../e2e/stacks.ts';
import { countRowsDrawn, fill, openApp, type Stage, scrollThrough, settle } from './lists.ts';
import type { Measure } from './measures';

const PEOPLE = { scroller: '[data-testid="people"]', row: '[data-testid^="person "]' };
const SPHERE = { ...feed('logement'), routeKey: 'logement' };

export async function measurePeople(stage: Stage): Promise<Measure[]> {
  await stage.platform.control('strangers', { login: 'lea', sphere: 'logement', count: 3000 });
  const page = await openApp(stage);

  await page.evaluate((params) => kelvaroNavigation.navigate('Online', params), SPHERE);
  await page.getByRole('tab', { name: 'Membres' }).click();
  await page.locator(PEOPLE.row).first().waitFor();
  // The 3,000 strangers alone don't end the filling: the store must hold at least 3,001 members.
  await fill(
    page,
    PEOPLE,
    () => Number(kelvaroStore.getState().members.logement?.data.length) > 3000,
  );
  await settle(page);
  const lateMembers = await scrollThrough(page, PEOPLE, 600, -60);

  await page.reload();
  await page.getByRole('tab', { name: 'Mon compte' }).click();
  await page.getByRole('button', { name: 'Mes profils' }).waitFor();
  await page.evaluate(() => kelvaroNavigation.navigate('Followers'));
  await page.locator(PEOPLE.row).first().waitFor();
  const rows = await countRowsDrawn(page, PEOPLE, () =>
    page.evaluate(() => {
      // The clone gives each contact a new object with the same content, so only a comparison by
      // content can tell that the others are unchanged. One name differs, hence the budget of one
      // row.
      const [first, ...others] = structuredClone(kelvaroStore.getState().followers.data);
      const payload = [{ ...first, complete_name: 'Un autre nom' }, ...others];
      kelvaroStore.dispatch({ type: 'FETCH_FOLLOWERS_SUCCESS', payload });
    }),
  );
  const lateContacts = await scrollThrough(page, PEOPLE, 600);
  await page.close();

  return [
    {
      name: 'members: percent of frames over 33 ms in a list of 3,000',
      value: lateMembers,
      budget: 2,
    },
    {
      name: 'contacts: percent of frames over 33 ms in a list of 3,000',
      value: lateContacts,
      budget: 2,
    },
    { name: 'contacts: rows drawn again when one of them changes', value: rows, budget: 1 },
  ];
}
