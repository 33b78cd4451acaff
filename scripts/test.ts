import { rmSync } from 'node:fs';
import { hasEjabberd } from '../local-platform/chat/ejabberd/startEjabberd.ts';
import { buildBundle } from '../phone-rig/bundles.ts';
import { findChromium } from './chromium.ts';
import { run } from './commands.ts';

if (!findChromium()) {
  console.error('The browser tests need Chromium: install it (Debian: apt-get install chromium).');
  process.exit(1);
}

if (!hasEjabberd) {
  console.log('No ejabberd here (.ci/run shows how): the chat is tested without a real server.');
}

const buildForBrowserTests = () =>
  run('expo export --platform web --output-dir dist/test', {
    quiet: true,
    env: { EXPO_PUBLIC_TEST_BUILD: '1' },
  });

const STEPS: Record<string, () => Promise<unknown>> = {
  Types: () => run('tsc'),
  'Lint and format': () => run('biome ci --colors=off'),
  Tests: () => run('jest'),
  'Native projects': () => run('node scripts/prebuild.ts'),
  'Bundles for Android, iOS and the browser tests': () =>
    Promise.all([buildBundle('android'), buildBundle('ios'), buildForBrowserTests()]),
  'The release on both phones': () => run('node --test --test-concurrency=2 phone-rig/*.test.ts'),
  'Browser tests': () => run('playwright test'),
};

rmSync('dist', { recursive: true, force: true });

for (const [name, step] of Object.entries(STEPS)) {
  const began = Date.now();
  console.log(`\n— ${name}`);
  try {
    await step();
  } catch (failure) {
    console.error(`${name}: ${(failure as Error).message.trim()}`);
    process.exit(1);
  }
  console.log(`  ${Math.round((Date.now() - began) / 1000)} s`);
}
