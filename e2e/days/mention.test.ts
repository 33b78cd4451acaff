import { button, expect } from '../app.ts';
import { field, message, row, send, tab } from '../chats.ts';
import { post } from '../posts.ts';
import { start } from '../session.ts';
import { goBack } from '../stacks.ts';
import { attach, comment, writeAs } from '../threads.ts';
import { back, kill, test } from './day.ts';

const LEASE = { name: 'bail.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') };

test('a mention leads to a profile, a chat and a document, and each step leads back', async ({
  page,
  platform,
  phoneOf,
}) => {
  const parent = await writeAs(platform, 'lea', 'Qui a un modèle de bail ?');
  await writeAs(platform, 'mina', 'Demande à @nora, elle en a un.', { parent });
  const nora = await phoneOf('nora');
  await tab(nora).click();
  await start(page, platform);

  const followMention = async () => {
    await button(page, /^Logement et déménagement/).click();
    await post(page, parent).getByText('Qui a un modèle').click();
    await comment(page, 'Demande à').getByText('@nora').click();
    await expect(page.getByRole('heading', { name: 'Nora Haddad' })).toBeVisible();
    await button(page, 'Démarrer une discussion').click();
    await expect(field(page)).toBeVisible();
  };

  await test.step('their first words ever', async () => {
    await followMention();
    await send(page, 'Tu aurais ton bail ?');
    await expect(row(nora, 'Léa Moreau')).toContainText('Tu aurais ton bail ?');
  });

  await test.step('the document comes while the phone is dead', async () => {
    await page.goto('about:blank');
    await row(nora, 'Léa Moreau').click();
    await attach(nora, [LEASE]);
    await send(nora, 'Le voilà.');
    await expect(message(nora, 'Le voilà.')).toBeVisible();
    await expect(nora.getByText(/Envoi en cours/)).toHaveCount(0);
    await kill(page);
    await expect(tab(page)).toHaveAccessibleName(/^Discussions, 3 /);
  });

  await test.step('the same way leads into the same chat', async () => {
    await followMention();
    await expect(message(page, 'Tu aurais ton bail ?')).toHaveCount(1);
    await expect(message(page, 'Le voilà.')).toBeInViewport();
    const download = page.waitForEvent('download');
    await button(page, LEASE.name).click();
    expect((await download).suggestedFilename()).toBe(LEASE.name);
  });

  await test.step('and back', async () => {
    // The phone's own way back, which a browser lacks: a chat's arrow leads to all discussions.
    await goBack(page);
    await expect(comment(page, 'Demande à')).toBeVisible();
    await back(page);
    await expect(post(page, parent)).toContainText('1 commentaire');
    await back(page);
    await expect(tab(page)).toHaveAccessibleName(/^Discussions, 1 /);
    await tab(page).click();
    await expect(row(page, 'Nora Haddad')).toHaveCount(1);
  });
});
