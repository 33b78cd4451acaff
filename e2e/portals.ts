import type { Page } from '@playwright/test';
import type { Platform } from './app.ts';
import { start } from './session.ts';
import { openRoute } from './stacks.ts';

export const link = (page: Page, name: string) => page.getByRole('link', { name, exact: true });
export const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();
export const shown = (page: Page, text: string) => page.getByText(text).filter({ visible: true });

const HARBOUR_CHARTER = 1;

/** Past the charter that stands before one of the portals. */
export async function startAs(page: Page, platform: Platform, login = 'lea') {
  await platform.control(`as/${login}/charter/accept`, { id: HARBOUR_CHARTER });
  await start(page, platform, login);
}

/** With the id as a text, as links have it. */
export const enterPortal = (page: Page, orgId: number, screen = 'HomePortal') => {
  const id = String(orgId);
  return openRoute(page, 'PortalBottomTab', { screen, params: { id }, routeKey: id });
};

/** Pulls the page at its top. */
export async function pull(page: Page, testId: string) {
  await page
    .getByTestId(testId)
    .last()
    .evaluate((list) => list.scroll(0, 0));
  await page.mouse.move(180, 100);
  await page.mouse.down();
  await page.mouse.move(180, 300, { steps: 5 });
  await page.mouse.up();
}

/** The colour of the line under the header in front. */
export const headerColor = (page: Page) =>
  page.evaluate(() => {
    const bars = [...document.querySelectorAll('div')].filter((each) => {
      const { top, height } = each.getBoundingClientRect();
      return (
        top === 44 &&
        height === 3 &&
        each.checkVisibility() &&
        !each.closest('[aria-hidden="true"]')
      );
    });
    return bars
      .map((bar) => getComputedStyle(bar).backgroundColor)
      .findLast((color) => !color.startsWith('rgba'));
  });
