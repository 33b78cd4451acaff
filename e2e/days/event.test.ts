import { button, expect, requestsTo } from '../app.ts';
import { listens, post } from '../posts.ts';
import { start } from '../session.ts';
import { back, kill, test } from './day.ts';

const PICNIC = 522;
const DAYS_TO_PICNIC = 3;
const SPHERE = /^Sorties et projets/;

const monthIn = (days: number) => new Date(Date.now() + days * 86_400_000).getMonth();

test('two places are booked in a post, found in the calendar, and given back from there', async ({
  page,
  platform,
  phoneOf,
}) => {
  const dialog = page.getByRole('dialog');
  const picnic = post(page, PICNIC);
  const ines = await phoneOf('ines');
  await button(ines, SPHERE).click();
  await expect(post(ines, PICNIC)).toContainText('8 places disponibles');
  await listens(platform, 'sphere-projets');

  await test.step('the phone is killed before the platform has answered', async () => {
    await start(page, platform);
    await button(page, SPHERE).click();
    await button(picnic, 'Réserver').click();
    await button(dialog, 'Ajouter').click();
    await page.route('**/event/accept', (route) => route.fetch());
    await button(dialog, 'Réserver 2 places').click();
    await expect(post(ines, PICNIC)).toContainText('6 places disponibles');
    await kill(page);
    await button(page, SPHERE).click();
    await expect(picnic).toContainText('Vous avez réservé 2 places.');
  });

  await test.step('the calendar knows, and cancels', async () => {
    await page.getByRole('tab', { name: 'Outils' }).click();
    await button(page, 'Événements').click();
    if (monthIn(DAYS_TO_PICNIC) !== monthIn(0)) await button(page, 'Mois suivant').click();
    const entry = button(page.getByTestId('agenda'), /Pique-nique/);
    await entry.click();
    await expect(dialog).toContainText('Vous avez réservé 2 places.');
    await button(dialog, 'Annuler ma réservation').click();
    await expect(entry.getByRole('img', { name: 'Vous avez décliné' })).toBeVisible();
    await expect(post(ines, PICNIC)).toContainText('8 places disponibles');
  });

  await back(page);
  await page.getByRole('tab', { name: 'Messages' }).click();
  await expect(picnic).toContainText('8 places disponibles');
  await expect(button(picnic, 'Réserver')).toBeVisible();
  expect(await requestsTo(platform, '/event/accept')).toMatchObject([{ nbPlaces: 2 }]);
  expect(await requestsTo(platform, '/event/decline')).toMatchObject([{ nbPlaces: 2 }]);
});
