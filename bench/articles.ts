import { countRowsDrawn, openApp, type Stage } from './lists.ts';
import type { Measure } from './measures';

const TREE = { scroller: '[data-testid="articles"]', row: '[data-testid^="article "]' };

export async function measureArticles(stage: Stage): Promise<Measure[]> {
  const page = await openApp(stage);
  await page.evaluate(() =>
    kelvaroNavigation.navigate('PortalBottomTab', { screen: 'ArticlesPortal', params: { id: 11 } }),
  );
  const caret = (name: string) => page.getByRole('button', { name });
  await page.getByText('Fiche n° 297').waitFor();
  await caret('Les archives').click();

  const branch = await countRowsDrawn(page, TREE, async () => {
    await caret('L’an dernier').click();
    await page.getByText('Automne').waitFor();
  });
  const arrive = () =>
    page.evaluate(() => {
      const payload = { id: 306, org_id: 2, title: 'Find us' };
      kelvaroStore.dispatch({ type: 'FETCH_ARTICLE_SUCCESS', payload });
    });
  const foreign = await countRowsDrawn(page, TREE, arrive, { expectsNone: true });
  await page.close();
  return [
    {
      name: "articles: rows of 300 drawn again for another organization's article",
      value: foreign,
      budget: 0,
    },
    {
      name: 'articles: rows drawn again when a branch of three loads, three levels down',
      value: branch,
      budget: 3,
    },
  ];
}
