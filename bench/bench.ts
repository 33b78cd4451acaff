import { chromium } from '@playwright/test';
import { asBuildEnvironment } from '../local-platform/settings.ts';
import { startPlatform } from '../local-platform/startPlatform.ts';
import { findChromium } from '../scripts/chromium.ts';
import { freePort, run } from '../scripts/commands.ts';
import { serve } from '../scripts/serve.ts';
import { report } from './report.ts';
import { measureScreens } from './screens.ts';
import { measureSize } from './size.ts';
import { measureStart } from './start.ts';

const folder = 'dist/bench';
const testFolder = `${folder}-screens`;
const measures = `${folder}.js`;

// The app and its measures are built as a release is, and run in a browser.
const { platform, stop } = await startPlatform();
const build = { quiet: true, env: asBuildEnvironment(platform.env) };
await run(
  `expo export:embed --platform web --dev false --entry-file bench/measures.tsx --bundle-output ${measures}`,
  build,
);
await run(`expo export --platform web --output-dir ${folder}`, build);
await run(`expo export --platform web --output-dir ${testFolder}`, {
  quiet: true,
  env: { EXPO_PUBLIC_TEST_BUILD: '1' },
});

const port = await freePort();
const server = await serve(folder, port);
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
  const results = await page.evaluate(() => measureStore());
  await page.close();
  results.push(
    await measureStart(browser, { platform, app: `http://localhost:${port}`, measures }),
  );
  results.push(await measureSize());
  results.push(...(await measureScreens(testFolder)));
  report(results);
} finally {
  await browser.close();
  server.close();
  stop();
}
