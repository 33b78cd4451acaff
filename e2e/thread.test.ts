/*
 * Follows a discussion thread through reading, writing, live changes, lost networks and refusals.
 * Posts and comments of other people are written straight to the platform with `writeAs`, before
 * `start` when they should be found on loading and after it when they should arrive live or be
 * fetched later. The tests then act in the page and compare what it shows with the logged
 * requests, the store and the navigation stacks. A check that something is absent or unchanged
 * follows a wait for the event that could have changed it; without that wait it would pass too
 * early.
 */
import type { Page } from '@playwright/test';
import { button, expect, type Platform, pressTwice, requestsTo, test } from './app.ts';
import { start } from './session.ts';
import { enterSphere, goBack, openRoute, readStacks } from './stacks.ts';
import { attach, comment, open, openThread, pictureFile, SPHERE, writeAs } from './threads.ts';

/**
 * A thread beneath keeps its own composer mounted, so the last field is the one on top.
 */
const field = (page: Page) => page.getByPlaceholder('Commenter').last();
/**
 * Holding for 700 ms makes the click a long press. The point near the upper left corner avoids the
 * middle, where a picture or a quote would take the press itself.
 */
const menuOf = (page: Page, text: string) =>
  comment(page, text)
    .first()
    .click({ delay: 700, position: { x: 20, y: 8 } });

async function send(page: Page, text: string) {
  await field(page).fill(text);
  await button(page, 'Envoyer').click();
}

/**
 * The thirty repeated paragraphs make the post taller than the screen, so its first line is out of
 * view when the thread opens at its end. Comments are written one after another, which makes `ids`
 * run from the oldest to the newest, and before `start`, so they are loaded and not received live.
 */
async function openWith(page: Page, platform: Platform, ...comments: string[]) {
  const parent = await writeAs(
    platform,
    'nora',
    `Qui a des cartons ?${'\n\nEt du scotch.'.repeat(30)}`,
  );
  const ids: number[] = [];
  for (const text of comments) ids.push(await writeAs(platform, 'mina', text, { parent }));
  await start(page, platform);
  await openThread(page, parent);
  await expect(field(page)).toBeVisible();
  return { parent, ids };
}

test('a thread that opens by itself colours a role whole', async ({ page, platform }) => {
  const parent = await writeAs(platform, 'nora', 'Demandez à @@role-Accueil des familles, vite.');
  await start(page, platform);
  await openThread(page, parent);
  const role = '@@role-Accueil\u00a0des\u00a0familles';
  // An exact match needs an element holding the role's name and nothing else. It fails if the
  // colour stops after "Accueil" or runs on into ", vite.".
  await expect(page.getByText(role, { exact: true })).toBeVisible();
});

test('from the feed: read, reply, react, hide and follow what others write', async ({
  page,
  platform,
}) => {
  const parent = await writeAs(platform, 'nora', 'Qui a des cartons ?');
  const quoted = await writeAs(platform, 'mina', 'J’en ai **dix**.', { parent });
  await start(page, platform);
  await page.getByText('Logement et déménagement').click();
  await page.getByText('Qui a des cartons ?').click();
  await expect(comment(page, 'J’en ai dix.')).toContainText('Mina Sato');
  await expect.poll(() => requestsTo(platform, '/talk/read')).toContainEqual({ truneId: parent });

  // A drag to the right along one line, from x 20 to 160, is the gesture for replying. The eight
  // steps send moves in between, which a single jump would not. A missing box falls back to y 0
  // only to satisfy the types; the comment was seen just before.
  const box = (await comment(page, 'J’en ai dix.').boundingBox()) ?? { y: 0 };
  await page.mouse.move(20, box.y + 8);
  await page.mouse.down();
  await page.mouse.move(160, box.y + 8, { steps: 8 });
  await page.mouse.up();
  await expect(page.getByText('Répondre à @mina')).toBeVisible();

  await field(page).pressSequentially('Merci @inè');
  await button(page, /Inès Caron/).click();
  await expect(field(page)).toHaveValue('Merci @ines ');
  await expect(field(page)).toBeFocused();
  await pressTwice(button(page, 'Envoyer'));
  await expect(comment(page, 'Merci @ines')).toContainText(/@mina\s*J’en ai dix.*Aujourd/);
  await expect(page.getByText('Répondre à @mina')).toBeHidden();
  // One entry despite the double press, carrying both the post it belongs to and the comment it
  // quotes.
  expect(await requestsTo(platform, '/trune/write')).toEqual([
    expect.objectContaining({ string: 'Merci @ines ', parent, attached_comment_id: quoted }),
  ]);

  // Looked up by its author, because the words of this comment now stand in the reply that quotes
  // it as well.
  await menuOf(page, 'Mina Sato');
  await button(page, "J'aime").last().click();
  await expect
    .poll(() => requestsTo(platform, `/comments/${quoted}/reactions`))
    .toEqual([{ type: 'LIKE' }]);
  await menuOf(page, 'Mina Sato');
  await button(page, 'Marquer comme non lu').click();
  await expect(page.getByTestId('unread')).toBeVisible();

  // A comment arriving live in the open thread also takes the unread mark away.
  const live = await writeAs(platform, 'kofi', 'Moi aussi.', { parent });
  await expect(comment(page, 'Moi aussi.')).toBeVisible();
  await expect(page.getByTestId('unread')).toBeHidden();
  await platform.control('as/kofi/trune/delete', { trune_id: live });
  await expect(comment(page, 'Moi aussi.')).toBeHidden();

  await page.evaluate(
    (id) => kelvaroStore.dispatch({ type: 'HIDE_COMMENT', payload: { id } }),
    quoted,
  );
  // Two places: the hidden comment itself and the quote of it in the reply. Hiding the comment
  // alone would leave its text readable there.
  await expect(comment(page, 'Vous avez bloqué le contenu')).toHaveCount(2);
  await expect(comment(page, 'J’en ai dix.')).toBeHidden();

  // Deleting the post ends the thread. After the dialog the user is back in the sphere the thread
  // was opened from, not on the home.
  await platform.control('as/nora/trune/delete', { trune_id: parent });
  await expect(page.getByText('La discussion a été supprimée.').last()).toBeVisible();
  await button(page, 'OK').click();
  await expect.poll(() => readStacks(page)).toBe(`HomeBottomTab | ${SPHERE}: SphereBottomTab`);
});

test('the wheel leads back to the first comment, past a live one and a lost page', async ({
  page,
  platform,
}) => {
  test.slow();
  // Enough comments that opening the thread can't bring them all, so older ones have to be asked
  // for while scrolling.
  const texts = Array.from({ length: 65 }, (_, index) => `Carton ${index + 1}.`);
  const { parent, ids } = await openWith(page, platform, ...texts);
  await expect(comment(page, 'Carton 65.')).toBeInViewport();
  // The opening request must be over before the fault is set below, or the fault would hit that
  // one instead of the next page.
  await expect.poll(() => requestsTo(platform, `/messages/${parent}/comments`)).toHaveLength(1);
  await writeAs(platform, 'kofi', 'Le tout premier ?', { parent, attached_comment_id: ids[0] });
  await expect(comment(page, 'Le tout premier ?')).toBeInViewport();
  await platform.control('faults', { kind: 'status', path: `/messages/${parent}/comments` });

  // A negative step wheels up, a positive one down. The short interval keeps the scroll going
  // almost without pause, as a hand would.
  const wheelTo = (text: string, step: number) =>
    expect(async () => {
      await page.mouse.move(300, 300);
      await page.mouse.wheel(0, step);
      await expect(page.getByText(text)).toBeInViewport({ timeout: 200 });
    }).toPass({ intervals: [50] });
  // The last scroll before the list's end may ask again by itself.
  await page.addLocatorHandler(button(page, 'Réessayer'), (retry) =>
    retry.dispatchEvent('click', {}, { timeout: 1000 }).catch(() => {}),
  );
  // On the way up one page is lost, and the handler above presses the retry button whenever it
  // shows. Its failures are ignored because the button may vanish by itself before the click.
  await wheelTo('Qui a des cartons ?', -500);
  const held = await page.evaluate((id) => kelvaroStore.getState().trunes.byId[id], parent);
  // The store keeps the newest comment first. Index 0 is the live one, index 1 is "Carton 65." and
  // index 65 is "Carton 1.", so the comparison finds any gap, repetition or wrong order left by
  // the lost page.
  expect(held?.comments.slice(1)).toEqual(ids.toReversed());

  // What arrives meanwhile doesn't move what is being read.
  await wheelTo('Carton 20.', 200);
  const placeOf = async () => (await page.getByText('Carton 20.').boundingBox())?.y;
  const place = await placeOf();
  await writeAs(platform, 'kofi', 'Encore un.', { parent });
  // Attached and not visible, since the new comment lands below the part being read. Waiting for
  // it matters: before it arrives the position is unchanged anyway.
  await expect(comment(page, 'Encore un.')).toBeAttached();
  await expect.poll(placeOf).toBe(place);

  await wheelTo('Le tout premier ?', 2000);
  // Pressing the quote jumps to the comment it quotes, the oldest of all, far above.
  await button(page, /@mina/).click();
  await expect(page.getByTestId(`comment ${ids[0]}`)).toBeInViewport();
  // Unlike a comment by somebody else, one's own brings the list back down to it.
  await send(page, 'Me revoilà.');
  await expect(comment(page, 'Me revoilà.')).toBeInViewport();
});

test('the beginning of a long post without comments can be reached', async ({ page, platform }) => {
  await openWith(page, platform);
  // With no comments to scroll through, the post itself must scroll: its first line lies above the
  // screen.
  await page.mouse.move(300, 300);
  await page.mouse.wheel(0, -3000);
  await expect(page.getByText('Qui a des cartons ?')).toBeInViewport();
});

test('a comment with pictures, written offline, outlives the page and is sent once', async ({
  page,
  platform,
}) => {
  const { parent } = await openWith(page, platform);
  // Prepared while the platform can still be reached.
  const files = [await pictureFile(platform, 'un.png'), await pictureFile(platform, 'deux.png')];
  // Two separate cuts. Going offline tells the app that it has no network; the aborted route keeps
  // the platform out of reach after the browser is online again, which the reload needs in order
  // to fetch the page.
  await page.route(`${platform.origin}/**`, (route) => route.abort());
  await page.context().setOffline(true);
  await expect(page.getByText('Votre appareil est hors-ligne.').last()).toBeVisible();
  await attach(page, files);
  await send(page, 'Dans le tunnel');
  await expect(comment(page, 'Dans le tunnel')).toContainText('En attente du réseau');
  await menuOf(page, 'Dans le tunnel');
  await expect(button(page, 'Supprimer')).toBeVisible();
  // A comment still waiting can be deleted but not answered.
  await expect(button(page, 'Répondre')).toBeHidden();

  await page.context().setOffline(false);
  await page.reload();
  await openThread(page, parent);
  const waiting = comment(page, 'Dans le tunnel');
  await expect(waiting).toContainText('En attente du réseau');
  // A natural width above zero means that the picture was decoded, so its bytes outlived the
  // reload and not just its place in the comment.
  await expect(waiting.locator('img').first()).toHaveJSProperty('naturalWidth', 480);

  await page.unroute(`${platform.origin}/**`);
  // Given as a list, the expectation also demands exactly one matching comment, so a waiting copy
  // left beside the sent one would fail.
  await expect(waiting).toHaveText([/Aujourd/], { timeout: 20_000 });
  const uploads = (await requestsTo(platform, '/upload/attachment')) as { userfile: File }[];
  // Uploads may finish in either order, so sizes are compared after sorting. The default sort
  // orders numbers as text, which is harmless here because both sides use it.
  expect(uploads.map(({ userfile }) => userfile.size).sort()).toEqual(
    files.map(({ buffer }) => buffer.length).sort(),
  );
  const writes = await requestsTo(platform, '/trune/write');
  expect(writes).toHaveLength(1);
  // Keeps the pictures out of the comment's own request; they travel as uploads.
  expect(JSON.stringify(writes).length).toBeLessThan(1000);
});

test('a comment that is only a picture or a document has its menu too', async ({
  page,
  platform,
}) => {
  test.slow();
  await openWith(page, platform);
  const picture = await pictureFile(platform, 'un.png');
  // The same bytes under another name and type, which is what makes the app treat them as a
  // document.
  const document = { ...picture, name: 'plan.pdf', mimeType: 'application/pdf' };
  for (const file of [document, picture]) {
    await attach(page, [file]);
    // The button turns opaque once there is something to send. Pressing earlier could come before
    // the attachment is ready.
    await expect(button(page, 'Envoyer').locator('div').first()).toHaveCSS('opacity', '1');
    await button(page, 'Envoyer').click();
  }
  await expect.poll(() => requestsTo(platform, '/trune/write')).toHaveLength(2);
  // Comments not yet stored carry negative ids. Waiting until none is left keeps an element from
  // being replaced in the middle of the long press below.
  await expect(page.getByTestId(/^comment -/)).toHaveCount(0);

  const image = page.getByTestId(/^comment /).locator('img');
  for (const part of [image, button(page, 'plan.pdf')]) {
    // Held until the menu shows instead of for a fixed time. After the release, one step back must
    // end on the thread, so the press may not also have opened the picture or the document.
    await part.hover();
    await page.mouse.down();
    await expect(button(page, 'Répondre')).toBeVisible();
    await page.mouse.up();
    await goBack(page);
    await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > Thread');
  }
});

test('a covered thread tells of its deleted post only when it is shown again', async ({
  page,
  platform,
}) => {
  const { parent } = await openWith(page, platform, 'Moi.');
  await expect(comment(page, 'Moi.')).toBeVisible();
  await enterSphere(page, 'accueil');
  await platform.control('as/nora/trune/delete', { trune_id: parent });
  // Waits until the app itself has dropped the post. Only then does the unchanged stack show that
  // the covered thread kept quiet.
  await page.waitForFunction((id) => !kelvaroStore.getState().trunes.byId[id], parent);
  expect(await readStacks(page)).toBe('HomeBottomTab > Thread | accueil: SphereBottomTab');
  await goBack(page);
  await button(page, 'OK').click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab');
});

test('a failed comment goes back into the composer, a refused one says so once', async ({
  page,
  platform,
}) => {
  const { parent } = await openWith(page, platform);
  // Refuses the upload, so the comment fails before its text is written.
  await platform.control('faults', { kind: 'refuse', path: '/upload/attachment', times: 4 });
  await attach(page, [await pictureFile(platform, 'un.png')]);
  await send(page, 'Avec une photo');
  await expect(comment(page, 'Avec une photo')).toContainText("L'envoi a échoué");
  // Its middle is the picture.
  await comment(page, 'Avec une photo').click();
  await expect(field(page)).toHaveValue('Avec une photo');

  // Another thread has a composer of its own.
  await openThread(page, await writeAs(platform, 'nora', 'Autre chose'));
  await expect(page.getByText('Autre chose')).toBeVisible();
  // What was put back belongs to the thread it was written in: absent here, and present again when
  // that thread is reopened.
  await expect(button(page, 'Supprimer un.png')).toBeHidden();
  await openThread(page, parent);
  await expect(button(page, 'Supprimer un.png')).toBeVisible();
  await button(page, 'Envoyer').click();
  await expect(comment(page, 'Avec une photo')).toContainText('Aujourd');
  // One picture, so sending again from the composer didn't attach it twice.
  await expect(comment(page, 'Avec une photo').locator('img')).toHaveCount(1);

  const message = 'error-no-permission';
  await platform.control('faults', { kind: 'refuse', path: '/trune/write', times: 4, message });
  await send(page, 'Refusé');
  await expect(button(page, 'OK')).toBeVisible();
  // Counting doesn't wait, so the dialog's button is awaited first. A second copy of the message
  // would make it 2.
  expect(await page.getByText("Vous n'avez pas les droits").count()).toBe(1);
  await button(page, 'OK').click();
  await expect(comment(page, 'Refusé')).toContainText("L'envoi a échoué");
  await expect(field(page)).toBeVisible();
});

test('a text longer than its field stays whole, and pictures while their thread is open anywhere', async ({
  page,
  platform,
}) => {
  const { parent } = await openWith(page, platform);
  // Answers the write inside the browser with the id -1, which the app shows as a failed send. The
  // header lets the page read an answer from another origin.
  const json = { result: { id: -1 } };
  await page.route('**/trune/write', (route) =>
    route.fulfill({ json, headers: { 'Access-Control-Allow-Origin': '*' } }),
  );
  // 2101 and 2501 characters; joined by a line break they make 4603.
  const [first, second] = [`${'un '.repeat(700)}.`, `${'deux '.repeat(500)}!`];
  await send(page, first);
  await expect(comment(page, 'un un')).toContainText("L'envoi a échoué");
  await field(page).fill(second);
  await comment(page, 'un un').click();
  // The failed text goes before what was typed meanwhile, and neither is cut.
  await expect(field(page)).toHaveValue(`${first}\n${second}`);
  await field(page).press('End');
  await field(page).press('x');
  // The extra key changes nothing: the field takes no more typing at this length, yet still holds
  // the longer text put into it.
  await expect(field(page)).toHaveValue(`${first}\n${second}`);

  await attach(page, [await pictureFile(platform, 'un.png')]);
  // The same thread opened a second time, in its sphere's stack. Closing that copy must not drop
  // the picture, as the first one is still open below.
  const thread = { screen: 'Thread', params: { externalId: SPHERE, truneId: parent } };
  await openRoute(page, 'Online', { ...thread, routeKey: SPHERE });
  await expect.poll(() => readStacks(page)).toContain(`${SPHERE}: Thread`);
  await goBack(page);
  await expect.poll(() => readStacks(page)).not.toContain(`${SPHERE}: Thread`);
  await expect(button(page, 'Supprimer un.png')).toBeVisible();
});

test('a post that is not stored comes when the network does, or is said to be gone', async ({
  page,
  platform,
}) => {
  await start(page, platform);
  const id = await writeAs(platform, 'nora', 'Qui a des cartons ?');
  await page.context().setOffline(true);
  await openThread(page, id);
  await expect(page.getByText('Connexion indisponible')).toBeVisible();
  // Nothing is pressed: the waiting thread has to load by itself once the network is back.
  await page.context().setOffline(false);
  await expect(page.getByText('Qui a des cartons ?')).toBeVisible();

  // No post has this id. Confirming closes only the thread just opened, so the stack ends with the
  // earlier one.
  await openThread(page, 999_999);
  await button(page, 'OK').click();
  await expect.poll(() => readStacks(page)).toBe('HomeBottomTab > Thread');
});

test('where only the staff comments, others have no composer and an administrator keeps it', async ({
  page,
  platform,
}) => {
  const options = { result: { RESTRICTED_STAFF: { enabled: true } } };
  await page.route('**/sphere/getOptions*', (route) =>
    route.fulfill({ json: options, headers: { 'Access-Control-Allow-Origin': '*' } }),
  );
  // Holds back the answer that tells the user's role in the sphere, so that writing starts before
  // it is known.
  const profile = Promise.withResolvers<void>();
  await page.route(`**/profiles/lea/spheres/${SPHERE}`, (route) =>
    profile.promise.then(() => route.continue()),
  );
  await openWith(page, platform);
  await field(page).fill('Pendant ce temps');
  // Once the role arrives, the composer must still hold the text, as the next press sends it.
  profile.resolve();
  await button(page, 'Envoyer').click();
  await expect(comment(page, 'Pendant ce temps')).toContainText('Aujourd');

  const externalId = 'club-de-lecture';
  const truneId = await writeAs(platform, 'paul', 'Lisez.', { sphere_id: externalId });
  await writeAs(platform, 'paul', 'En entier.', { sphere_id: externalId, parent: truneId });
  await open(page, 'Thread', { externalId, truneId });
  // Waited for first, because a composer that hasn't been drawn yet would count as hidden too.
  await expect(comment(page, 'En entier.')).toBeVisible();
  await expect(field(page)).toBeHidden();
  await menuOf(page, 'En entier.');
  await expect(button(page, 'Signaler')).toBeVisible();
  // Without the right to comment, the menu must not offer a reply either.
  await expect(button(page, 'Répondre')).toBeHidden();
});
