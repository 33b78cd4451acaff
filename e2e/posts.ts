import type { Locator, Page } from '@playwright/test';
import { expect, type Platform } from './app.ts';

export const post = (page: Page, id: number) =>
  page.getByTestId(`post ${id}`).filter({ visible: true });

export const cards = (page: Page) => page.getByTestId(/^post /);
export const card = (page: Page, text: string) => cards(page).filter({ hasText: text });

export async function scrollToPost(page: Page, id: number, step = 400) {
  await expect(async () => {
    if ((await post(page, id).count()) === 0) {
      await page.getByTestId('feed').evaluate((feed, by) => feed.scrollBy(0, by), step);
    }
    await post(page, id).scrollIntoViewIfNeeded({ timeout: 200 });
    await expect(post(page, id)).toBeInViewport({ timeout: 200 });
  }).toPass({ intervals: [50] });
  return post(page, id);
}

/** From then on an app hears what others do there. */
export async function listens({ control }: Platform, topic: string) {
  await expect.poll(async () => JSON.stringify(await control('live'))).toContain(topic);
}

/** Of a survey with three questions. */
export const question = (survey: Locator, number: number) =>
  survey.getByText(`${number}/3`).locator('../..');

/** Presses that button of the question in front, and waits for the one it leads to. */
export async function turnSurvey(survey: Locator, name: string, to: number) {
  const inFront = survey.page().locator(':not([inert] *)');
  await survey.getByRole('button', { name, exact: true }).and(inFront).click();
  await expect(question(survey, to)).toBeInViewport({ ratio: 0.99 });
}
