import type { Page } from '@playwright/test';
import { button, expect, requestsTo } from '../app.ts';
import { openTab } from '../portals.ts';
import { start } from '../session.ts';
import { readStacks } from '../stacks.ts';
import { kill, test } from './day.ts';

const DAKAR = 'Communauté de Dakar';
const RULES = 'attendue à l’aéroport';

const block = (phone: Page) => button(phone, new RegExp(`^${DAKAR}`));

async function leaveTo(phone: Page, successor: string) {
  await button(phone, "Quitter l'organisation").click();
  await button(phone, 'OK').click();
  await button(phone, 'Choisissez une réponse').click();
  await button(phone, new RegExp(`^${successor}`)).click();
  await button(phone, 'Valider').click();
}

test('an organization is joined behind its charter, read, and left by its last administrator', async ({
  page: nora,
  platform,
  phoneOf,
}) => {
  await start(nora, platform, 'nora');

  await test.step('the charter stands before the portal, also after the phone was killed', async () => {
    await openTab(nora, 'Communautés');
    await button(nora, /^COMMUNAUTÉ DE DAKAR/).click();
    await expect(nora.getByText(RULES)).toBeVisible();
    await kill(nora);
    await expect(block(nora)).toHaveAttribute('aria-expanded', 'true');
    await button(nora, /^Accéder au portail/)
      .last()
      .click();
    await expect(nora.getByText(RULES)).toBeVisible();
    for (const box of await nora.getByRole('checkbox').all()) await box.click();
    await button(nora, 'Valider').click();
  });

  await test.step('the portal is read', async () => {
    await expect(nora.getByText('Avant votre arrivée')).toBeVisible();
    await openTab(nora, 'Articles');
    await expect(nora.getByText('Teranga').filter({ visible: true }).last()).toBeVisible();
    await openTab(nora, 'Informations');
    await expect(nora.getByText('2 membres').last()).toBeVisible();
    await expect(nora.getByText('Emil').last()).toBeVisible();
  });

  await test.step('its only administrator hands it to her, and leaves', async () => {
    const emil = await phoneOf('emil');
    await button(emil, /^Accéder au portail/).click();
    await openTab(emil, 'Informations');
    await leaveTo(emil, 'Nora Haddad');
    await expect.poll(() => readStacks(emil)).toBe('HomeBottomTab');
    await expect(block(emil)).toHaveCount(0);
  });

  await test.step('she is the last one now, and is killed while she leaves', async () => {
    await platform.control('as/ines/organizations/13/join', {});
    await openTab(nora, 'Portail');
    await openTab(nora, 'Informations');
    await expect(nora.getByText('Emil')).toHaveCount(0);
    const path = '/org/set_admin';
    await platform.control('faults', { kind: 'late', path, delay: 60_000 });
    await leaveTo(nora, 'Inès Caron');
    await expect.poll(() => requestsTo(platform, path)).toHaveLength(2);
    await kill(nora);

    await expect(block(nora)).toHaveAttribute('aria-expanded', 'true');
    await button(nora, /^Accéder au portail/)
      .last()
      .click();
    await openTab(nora, 'Informations');
    await expect(nora.getByText('Gestionnaires (2)')).toBeVisible();
    await button(nora, "Quitter l'organisation").click();
    await button(nora, 'OK').click();
    await expect.poll(() => readStacks(nora)).toBe('HomeBottomTab');
    await expect(block(nora)).toHaveCount(0);
    expect(await platform.control('as/ines/organizations/13')).toMatchObject({
      result: { nb_of_members: 1, admin: true },
    });
    expect(await requestsTo(platform, '/charter/accept')).toHaveLength(1);
  });
});
