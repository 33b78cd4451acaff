import { chromium } from '@playwright/test';
import { asBuildEnvironment } from '../local-platform/settings.ts';
import { startPlatform } from '../local-platform/startPlatform.ts';
import { buildBundle } from '../phone-rig/bundles.ts';
import { findChromium } from '../scripts/chromium.ts';
import { run } from '../scripts/commands.ts';
import { measurePhone } from './phone.ts';
import { report } from './report.ts';
import { reportScreens } from './screens.ts';
import { measureSize } from './size.ts';
import { measureStart } from './start.ts';

const folder = 'dist/bench';
const bareFolder = `${folder}-bare`;
const testFolder = `${folder}-screens`;
const measures = `${folder}.js`;

// The app and its measures are built as a release is, and run in a browser.
const { platform, stop } = await startPlatform();
const env = asBuildEnvironment(platform.env);
const exportWeb = (to: string, env: Record<string, string>) =>
  run(`expo export --platform web --output-dir ${to}`, { quiet: true, env });

const [size] = await Promise.all([
  measureSize(),
  buildBundle('android'),
  exportWeb(folder, env),
  exportWeb(bareFolder, { ...env, EXPO_OVERRIDE_METRO_CONFIG: 'bench/bare/metro.config.cjs' }),
  exportWeb(testFolder, { EXPO_PUBLIC_TEST_BUILD: '1' }),
  run(
    `expo export:embed --platform web --dev false --entry-file bench/measures.tsx --bundle-output ${measures}`,
    { quiet: true, env },
  ),
]);

const browser = await chromium.launch({ executablePath: findChromium() });
try {
  const page = await browser.newPage();
  page.on('pageerror', (error) => console.error(error));
  // A page needs an address to have storage; this one is answered here.
  await page.route('**/*', (route) =>
    route.fulfill({ contentType: 'text/html', body: '<div id="root"></div>' }),
  );
  await page.goto('http://localhost/');
  await page.addScriptTag({ path: measures });
  report([size, ...(await page.evaluate(() => measureStore()))]);
  await page.close();
  report(await measurePhone(platform));
  report(await measureStart(browser, { platform, folder, bareFolder, measures }));
  await reportScreens(testFolder);
} finally {
  await browser.close();
  stop();
}
