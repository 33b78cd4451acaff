import { chromium } from '@playwright/test';
import { findChromium } from '../scripts/chromium.ts';
import { run } from '../scripts/commands.ts';

/** Builds the measures as a release is built, runs them in a browser and prints them. */
const bundle = 'dist/bench.js';

await run(
  `expo export:embed --platform web --dev false --entry-file bench/measures.tsx --bundle-output ${bundle}`,
  { quiet: true },
);

const browser = await chromium.launch({ executablePath: findChromium() });
try {
  const page = await browser.newPage();
  page.on('pageerror', (error) => console.error(error));
  // A page needs an address to have storage; this one is answered here.
  await page.route('**/*', (route) =>
    route.fulfill({ contentType: 'text/html', body: '<div id="root"></div>' }),
  );
  await page.goto('http://localhost/');
  await page.addScriptTag({ path: bundle });
  const measures = await page.evaluate(() => globalThis.measureStore());
  for (const { name, value, budget } of measures) {
    const verdict = value <= budget ? 'ok' : 'OVER BUDGET';
    console.log(
      `${value.toFixed(2).padStart(6)}  at most ${budget}  ${verdict.padEnd(11)}  ${name}`,
    );
    if (value > budget) process.exitCode = 1;
  }
} finally {
  await browser.close();
}
