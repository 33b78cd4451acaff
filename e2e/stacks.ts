import type { Page } from '@playwright/test';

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

/** The record that opens a sphere's feed in the signed-in stack. */
export const feed = (externalId: string) => ({
  screen: 'SphereBottomTab',
  params: { screen: 'Messages', params: { externalId } },
});

/** Opens a sphere as a link or a push tap does, past the checks of its tile on the home. */
export const enterSphere = (page: Page, externalId: string) =>
  page.evaluate((record) => kelvaroNavigation.navigate('Online', record), {
    ...feed(externalId),
    routeKey: externalId,
  });

export const goBack = (page: Page) => page.evaluate(() => kelvaroNavigation.goBack());
