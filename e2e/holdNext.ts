import type { Page, Route } from '@playwright/test';

/** The next request to such an address gets its answer when the test says so. */
export async function holdNext(page: Page, address: string) {
  let hold: (route: Route) => void = () => {};
  const asked = new Promise<Route>((resolve) => {
    hold = resolve;
  });
  await page.route(address, hold, { times: 1 });
  const answer = async () => {
    const route = await asked;
    await route.continue();
    await (await route.request().response())?.finished();
  };
  return { asked, answer };
}
