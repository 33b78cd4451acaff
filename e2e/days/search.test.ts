import { button, expect } from '../app.ts';
import { post } from '../posts.ts';
import { field, openSearch, result, results } from '../searches.ts';
import { start } from '../session.ts';
import { comment } from '../threads.ts';
import { back, kill, test } from './day.ts';

/** The first of a thousand, which no feed on the phone has reached. */
const OLD_POST = 10_001;

test('an old post, a person, a file and an article are found, and each leads back', async ({
  page,
  platform,
  phoneOf,
}) => {
  async function visit(words: string, key: string, there: () => Promise<void>) {
    await field(page).fill(words);
    await result(page, key).click();
    await there();
    await expect(field(page)).toHaveValue(words);
    await expect(result(page, key)).toBeInViewport();
  }
  const nora = await phoneOf('nora');
  await openSearch(nora);
  await field(nora).fill('pédiatre lisbonne');
  await result(nora, `MESSAGE-${OLD_POST}`).click();

  await start(page, platform);
  await openSearch(page);
  await visit('pédiatre lisbonne', `MESSAGE-${OLD_POST}`, async () => {
    await expect(post(page, OLD_POST)).toContainText('un bon pédiatre à Lisbonne');
    await page.getByPlaceholder('Commenter').fill('Le docteur Silva, à Graça.');
    await button(page, 'Envoyer').click();
    await expect(comment(nora, 'docteur Silva')).toBeVisible();
    await back(page);
  });

  await visit('inès', 'PERSON-ines', async () => {
    await expect(page.getByRole('heading', { name: 'Inès Caron' })).toBeVisible();
    await button(page, 'Fermer').click();
  });

  await kill(page);
  await openSearch(page);
  const download = page.waitForEvent('download');
  await visit('bail type', 'BOXRESOURCE-7001', async () => {
    await download;
    await expect(button(page, /^Guide du déménagement/)).toBeVisible();
    await back(page);
  });

  await visit('préparer son départ', 'ARTICLE-302', async () => {
    await expect(page.getByRole('heading', { name: 'Préparer son départ' })).toBeVisible();
    await back(page);
  });

  await field(page).fill('docteur silva');
  await expect(results(page)).toHaveText([/Le docteur Silva/]);
});
