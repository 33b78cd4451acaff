/*
 * Measures a thread of comments: how long opening it takes with many comments against few, and
 * what is drawn or run when a comment arrives or a letter is typed. `openThread` prepares each
 * page: it writes the comments, loads them all into the store, arranges for them to become unread
 * at each closing, and leaves the thread closed. The callers then navigate to it again with the
 * route that they got back. The long thread's page is used for the opening first, then for the
 * arriving comment and the typing, while the components are counted in a third, short thread.
 */
import type { Page } from '@playwright/test';
import { attach, pictureFile, SPHERE, writeAs } from '../e2e/threads.ts';
import {
  compareOpening,
  countComponentsRun,
  countRowsDrawn,
  fill,
  openApp,
  type Stage,
  settle,
} from './lists.ts';
import type { Measure } from './measures';

const THREAD = { scroller: '[data-testid="thread"]', row: '[data-testid^="comment "]' };
const THUMBNAIL = '[aria-label^="Supprimer "]';
/**
 * Taken in turns, with one name twice in a row: the list holds successive comments by one author
 * as well as changes of author.
 */
const AUTHORS = ['mina', 'mina', 'ines', 'nora', 'kofi'];

/** Opens a new post's thread, with all its comments stored. Each closing makes them unread again. */
async function openThread(stage: Stage, count: number) {
  const truneId = await writeAs(stage.platform, 'nora', 'Qui a des cartons ?');
  // Each comment is awaited before the next is written, so they are sent in the order of their
  // numbers.
  for (let index = 0; index < count; index += 1) {
    const author = AUTHORS[index % AUTHORS.length] ?? '';
    await writeAs(stage.platform, author, `J’en ai **${index}**, déjà pliés.`, { parent: truneId });
  }
  const route: [string, object] = ['Thread', { externalId: SPHERE, truneId }];
  const page = await openApp(stage);
  await page.evaluate((order) => kelvaroNavigation.navigate(...order), route);
  // The filling ends once a discussion in the store has no more to load. While there is no
  // discussion yet, `some` gives false and the filling goes on.
  await fill(page, THREAD, () =>
    Object.values(kelvaroStore.getState().discussion).some(({ canLoadMore }) => !canLoadMore),
  );
  await page.evaluate((id) => {
    // The thread is open when the listener is added, so the first closing counts as well.
    let wasOpen = true;
    kelvaroStore.subscribe(() => {
      const { discussion, trunes } = kelvaroStore.getState();
      const hasClosed = wasOpen && !discussion[id];
      // Has to be updated before the dispatch below, which calls this listener again at once. With
      // the old value, that call would see the same closing and dispatch without end.
      wasOpen = id in discussion;
      if (!hasClosed) return;
      const commentsId = trunes.byId[id]?.comments ?? [];
      const meta = { truneId: id, commentsId, nb: commentsId.length };
      kelvaroStore.dispatch({ type: 'TALK_READ_ROLLBACK', meta });
    });
  }, truneId);
  // This closing is the first that the listener sees, so the comments are already unread when the
  // caller opens the thread.
  await goBack(page);
  return { page, route, truneId };
}

async function goBack(page: Page) {
  await page.evaluate(() => kelvaroNavigation.goBack());
  await settle(page);
}

/** The home lies beneath the thread. */
async function countRunsForAComment(stage: Stage) {
  // Three comments are enough here, as the count is of components and not of the list's length.
  const { page, route, truneId: parent } = await openThread(stage, 3);
  await page.evaluate((order) => kelvaroNavigation.navigate(...order), route);
  await page.locator(THREAD.row).first().waitFor();
  const count = await countComponentsRun(page, async () => {
    await writeAs(stage.platform, 'kofi', 'Encore un.', { parent });
    await page.getByText('Encore un.').waitFor();
  });
  await page.close();
  return count;
}

export async function measureThread(stage: Stage): Promise<Measure[]> {
  const long = await openThread(stage, 500);
  const short = await openThread(stage, 20);
  // Both pages are prepared before the comparison starts, so the writing of comments isn't part of
  // it.
  const opening = await compareOpening(THREAD, [long.page, long.route], [short.page, short.route]);
  await short.page.close();

  const { page, route, truneId: parent } = long;
  await page.evaluate((order) => kelvaroNavigation.navigate(...order), route);
  const rows = await countRowsDrawn(page, THREAD, async () => {
    await writeAs(stage.platform, 'kofi', 'Encore un.', { parent });
    await page.getByText('Encore un.').waitFor();
  });

  // With a picture attached there is a thumbnail beside the field, which typing could cause to be
  // drawn again.
  await attach(page, [await pictureFile(stage.platform, 'un.png')]);
  const field = page.getByPlaceholder('Commenter');
  // The letter that is measured comes second, so the step from an empty field to a filled one
  // stays out of the count.
  await field.fill('B');
  // The field itself is drawn: that shows that the count works.
  const withField = { ...THREAD, row: `${THREAD.row}, ${THUMBNAIL}, textarea` };
  const drawn = await countRowsDrawn(page, withField, () => field.press('o'));
  await page.close();

  const runs = await countRunsForAComment(stage);

  return [
    { name: 'thread: components run when a comment arrives', value: runs, budget: 300 },
    { name: 'thread: opening with 500 unread comments, against 20', value: opening, budget: 1.3 },
    { name: 'thread: rows drawn again when a comment arrives', value: rows, budget: 1 },
    { name: 'thread: comments and thumbnails drawn for a letter', value: drawn - 1, budget: 0 },
  ];
}
