/**
 * Takes the tour through the app in dist/test (`npm test` builds it): `node scripts/screens.ts`.
 * It writes all screens side by side into dist/screens.png, and the README's docs/screens.png.
 */
import type { AddressInfo } from 'node:net';
import { chromium } from '@playwright/test';
import { startTour, TOUR_SETTINGS } from '../e2e/tour.ts';
import { WALKS, type Walk } from '../e2e/tourWalks.ts';
import { startPlatform } from '../local-platform/startPlatform.ts';
import { findChromium } from './chromium.ts';
import { serve } from './serve.ts';

const README_STOPS = [
  'Home',
  'Feed',
  'Thread',
  'Events, surveys, ads and tasks',
  'Chat',
  'Calendar',
  'Portal 2',
  'Profile',
];

const server = await serve('dist/test', 0);
const { platform, stop } = await startPlatform();
const browser = await chromium.launch({ executablePath: findChromium() });
const pictures = new Map<string, Buffer>();

async function photograph(walks: Walk[], settings = {}) {
  const page = await browser.newPage({
    baseURL: `http://localhost:${(server.address() as AddressInfo).port}`,
    viewport: { width: 360, height: 640 },
    locale: 'fr-FR',
    timezoneId: 'Europe/Paris',
  });
  await page.addInitScript((build) => Object.assign(globalThis, { kelvaroTest: build }), {
    ...settings,
    env: platform.env,
  });
  const take = await startTour(page, platform, async (name) =>
    pictures.set(name, await page.screenshot()),
  );
  for (const walk of walks) await take(walk);
  await page.close();
}

function figure(name: string) {
  const picture = pictures.get(name);
  if (!picture) throw new Error(`The tour has no stop "${name}".`);
  const source = `data:image/png;base64,${picture.toString('base64')}`;
  return `<figure><img src="${source}"><figcaption>${name}</figcaption></figure>`;
}

async function writeSheet(path: string, names: string[], columns: number, hasCaptions: boolean) {
  const page = await browser.newPage();
  await page.setContent(`<!doctype html>
    <style>
      body { display: inline-grid; grid-template-columns: repeat(${columns}, 360px); gap: 24px;
        margin: 0; padding: 24px; background: #2b2a33; color: white; font: 20px sans-serif }
      figure { margin: 0 }
      img { display: block; border-radius: 14px }
      figcaption { display: ${hasCaptions ? 'block' : 'none'}; margin-top: 6px; text-align: center }
    </style>${names.map(figure).join('')}`);
  const { length } = await page.locator('body').screenshot({ path });
  console.log(`${path}: ${names.length} screens, ${Math.round(length / 1000)} KB`);
}

try {
  // The README shows this build as it is; only the walks that need more get more.
  const { help, wizard, ...others } = WALKS;
  await photograph(Object.values(others));
  await photograph([help, wizard], TOUR_SETTINGS);
  await writeSheet('dist/screens.png', [...pictures.keys()], 14, true);
  await writeSheet('docs/screens.png', README_STOPS, 4, false);
} finally {
  await browser.close();
  server.close();
  stop();
}
