import { expect, type Page, type Request } from '@playwright/test';
import type { Platform } from '../local-platform/startPlatform.ts';
import { start } from './session.ts';
import { enterSphere, goBack, openRoute, readStacks } from './stacks.ts';
import { type Guide, type Mark, WALKS, type Walk } from './tourWalks.ts';

/** The features that this build leaves out, so that their screens can be reached too. */
export const TOUR_SETTINGS = { feature: { networkCreation: true, help: true } };

const LONG_PRESS = { delay: 800, position: { x: 20, y: 8 } };

type Visit = (stop: string) => Promise<unknown>;

/** Opens every screen and dialog of the signed-in app in one page load; `visit` looks at each. */
export async function tour(page: Page, platform: Platform, visit: Visit) {
  const take = await startTour(page, platform, visit);
  for (const walk of Object.values(WALKS)) await take(walk);
}

/** Signs Léa in, and answers with the function that takes one walk, from her home and back. */
export async function startTour(page: Page, platform: Platform, visit: Visit) {
  const settle = watchForRest(page);
  const control = (role: Parameters<Page['getByRole']>[0], name: string) =>
    page.getByRole(role, { name }).filter({ visible: true }).last();
  const marked = (mark: Mark) =>
    (typeof mark === 'string'
      ? page.getByText(mark).or(page.getByLabel(mark))
      : page.getByTestId(mark)
    )
      .filter({ visible: true })
      .first();
  const stop = async (name: string) => {
    await settle();
    await visit(name);
  };
  const guide: Guide = {
    page,
    platform,
    stop,
    see: (mark) => marked(mark).waitFor(),
    press: (name, role = 'button') => control(role, name).click(),
    hold: (mark) => marked(mark).click(LONG_PRESS),
    type: (field, text) => control('textbox', field).fill(text),
    enterSphere: (externalId) => enterSphere(page, externalId),
    open: (name, params) => openRoute(page, name, params),
    back: () => goBack(page),
    stopAllTheWayDown: async (name) => {
      await stop(name);
      for (let part = 2; await scrollOn(page); part += 1) await stop(`${name} ${part}`);
    },
  };
  await page.route(/youtube/, (route) => route.fulfill({ body: '' }));
  await platform.control('reset', {});
  await start(page, platform);
  return async (walk: Walk) => {
    await walk(guide);
    while ((await readStacks(page)) !== 'HomeBottomTab') await guide.back();
  };
}

/** Answers with a function that waits until nothing is asked for and nothing moves. */
function watchForRest(page: Page) {
  const asked = new Set<Request>();
  page.on('request', (request) => {
    const isHeldOpen = request.url().endsWith('/bosh') || request.resourceType() === 'media';
    if (!isHeldOpen) asked.add(request);
  });
  page.on('requestfinished', (request) => asked.delete(request));
  page.on('requestfailed', (request) => asked.delete(request));
  const isStill = () =>
    page.evaluate(async () => {
      let hasChanged = false;
      const notice = () => {
        hasChanged = true;
      };
      const observer = new MutationObserver(notice);
      addEventListener('scroll', notice, true);
      observer.observe(document.body, { subtree: true, childList: true, attributes: true });
      for (let frame = 0; frame < 5; frame += 1) await new Promise(requestAnimationFrame);
      observer.disconnect();
      removeEventListener('scroll', notice, true);
      const isEnding = ({ effect, playState }: Animation) =>
        playState === 'running' && effect?.getTiming().iterations === 1;
      return !hasChanged && !document.getAnimations().some(isEnding);
    });
  return () =>
    expect
      .poll(async () => (await isStill()) && [...asked].map((request) => request.url()), {
        message: 'The screen comes to rest',
        intervals: [0],
        timeout: 20_000,
      })
      .toEqual([]);
}

/** Moves the list in the middle of the screen on by most of its height; false at its end. */
const scrollOn = (page: Page) =>
  page.evaluate(() => {
    let list = document.elementFromPoint(innerWidth / 2, innerHeight / 2);
    const scrolls = (view: Element) =>
      /auto|scroll/.test(getComputedStyle(view).overflowY) && view.scrollHeight > view.clientHeight;
    while (list && !scrolls(list)) list = list.parentElement;
    if (!list) return false;
    const before = list.scrollTop;
    list.scrollTop += list.clientHeight - 40;
    return list.scrollTop > before + 20;
  });
