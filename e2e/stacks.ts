import type { Page } from '@playwright/test';
import { expect } from './app.ts';

type Route = { name: string; params?: object; state?: { routes: Route[]; routeNames: string[] } };

declare global {
  /** The navigation container's reference, in a test build. */
  var kelvaroNavigation: {
    getRootState: () => { routes: Route[] } | undefined;
    getCurrentRoute: () => Route;
    navigate: (name: string, params?: object) => void;
    goBack: () => void;
  };
}

/** The signed-in stacks from below, such as "HomeBottomTab | accueil: SphereBottomTab > Calendar". */
export async function readStacks(page: Page): Promise<string> {
  const routes = await page.evaluate(() => kelvaroNavigation.getRootState()?.routes ?? []);
  return routes
    .map(({ params, state }) => {
      const { routeKey } = (params ?? {}) as { routeKey?: string };
      const names = state?.routes.map(({ name }) => name).join(' > ');
      return routeKey ? `${routeKey}: ${names}` : names;
    })
    .join(' | ');
}

export const currentRoute = (page: Page) =>
  page.evaluate(() => {
    const { name, params } = kelvaroNavigation.getCurrentRoute();
    return { name, params };
  });

export const expectRoute = (page: Page, name: string) =>
  expect.poll(async () => (await currentRoute(page)).name).toBe(name);

/** The record that opens a sphere's feed in the signed-in stack. */
export const feed = (externalId: string) => ({
  screen: 'SphereBottomTab',
  params: { screen: 'Messages', params: { externalId } },
});

/** Opens a screen past the presses that lead there, once the signed-in stack stands. */
export async function openRoute(page: Page, name: string, params?: object) {
  await expect.poll(() => readStacks(page)).toContain('HomeBottomTab');
  await page.evaluate(([name, params]) => kelvaroNavigation.navigate(name, params), [
    name,
    params,
  ] as const);
}

/** Opens a sphere as a link or a push tap does, past the checks of its tile on the home. */
export const enterSphere = (page: Page, externalId: string) =>
  openRoute(page, 'Online', { ...feed(externalId), routeKey: externalId });

export const goBack = (page: Page) => page.evaluate(() => kelvaroNavigation.goBack());
