/**
 * Draws the app's pictures from their outlines: `node scripts/makePictures.ts`. Run it after a
 * change in scripts/pictures and commit what it writes.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { chromium } from '@playwright/test';
import { findChromium } from './chromium.ts';

const root = join(import.meta.dirname, '..');

/** Each outline with the picture it makes and that picture's width, at three dots to the point. */
const PICTURES: [outline: string, picture: string, width: number][] = [
  ['kelvaro', 'core/assets/kelvaro.png', 480],
  ['background', 'core/assets/background.png', 540],
  ['google', 'core/assets/google-icone.png', 75],
  ['apple', 'core/assets/apple-icone.png', 75],
  ['sitemap', 'core/assets/sitemap.png', 75],
  ['sent-confirmation', 'core/assets/sent-confirmation.png', 249],
  ['sphere-mask', 'core/assets/sphere-mask.png', 150],
  ['sphere', 'core/assets/sphere.png', 210],
  ['org', 'core/assets/org.png', 288],
  // Its colours flow, so it bears being stretched.
  ['color-wheel', 'core/assets/color-wheel.png', 135],
  ['visuel-portail-public', 'core/assets/visuel-portail-public.png', 660],
  ['visuel-historique', 'core/assets/visuel-historique.png', 660],
  ['visuel-legs', 'core/assets/visuel-legs.png', 660],
  ['kelvaro-line', 'src/pictures/kelvaro.png', 240],
  ['nivora', 'src/pictures/logo-header.png', 600],
  ['nivora-icon', 'src/pictures/icon.png', 1024],
  // Android keeps only its shape.
  ['nivora-notification', 'src/pictures/notification.png', 96],
  ['nivora-background', 'src/pictures/background.png', 540],
  ['nivora-connection', 'src/pictures/connection.png', 1080],
];

const font = readFileSync(
  join(root, 'node_modules/@expo-google-fonts/roboto/700Bold/Roboto_700Bold.ttf'),
).toString('base64');

const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage();
for (const [outline, picture, width] of PICTURES) {
  const svg = readFileSync(join(import.meta.dirname, 'pictures', `${outline}.svg`), 'utf8');
  await page.setContent(`<!doctype html>
    <style>
      @font-face { font-family: Roboto; src: url(data:font/ttf;base64,${font}) }
      body { margin: 0 }
      svg { display: block; width: ${width}px }
    </style>${svg}`);
  await page.evaluate(() => document.fonts.ready);
  await page.locator('svg').screenshot({ path: join(root, picture), omitBackground: true });
}
await browser.close();
