import type { Page } from '@playwright/test';
import { button, expect, type Platform } from './app.ts';
import { openRoute } from './stacks.ts';

export const SPHERE = 'logement';

/** Writes a post, or with `parent` a comment, as that person, and answers with its id. */
export async function writeAs({ control }: Platform, login: string, string: string, more = {}) {
  const body = { string, sphere_id: SPHERE, ...more };
  const answer = await control(`as/${login}/trune/write`, body);
  const { result } = answer as { result: { trune_id?: number; id: number } };
  return result.trune_id ?? result.id;
}

export const open = (page: Page, name: string, params: object) =>
  openRoute(page, name, { externalId: SPHERE, ...params });

export const openThread = (page: Page, truneId: number) =>
  open(page, 'Thread', { truneId, routeKey: String(truneId) });

export const comment = (page: Page, text: string) =>
  page.getByTestId(/^comment /).filter({ hasText: text });

export async function pictureFile({ origin }: Platform, name: string) {
  const answer = await fetch(`${origin}/pictures/places/${name}`);
  return { name, mimeType: 'image/png', buffer: Buffer.from(await answer.arrayBuffer()) };
}

type File = Awaited<ReturnType<typeof pictureFile>>;

export async function attach(
  page: Page,
  files: File[] | string[],
  entry = 'Choisir dans la galerie',
) {
  await button(page, 'Joindre un fichier').click();
  const chooser = page.waitForEvent('filechooser');
  await button(page, entry).click();
  await (await chooser).setFiles(files);
  await expect(button(page, entry)).toBeHidden();
}
