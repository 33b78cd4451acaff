import { rmSync } from 'node:fs';
import { hasEjabberd } from '../local-platform/chat/ejabberd/startEjabberd.ts';
import { findChromium } from './chromium.ts';
import { run } from './commands.ts';

if (!findChromium()) {
  console.error('The browser tests need Chromium: install it (Debian: apt-get install chromium).');
  process.exit(1);
}

if (!hasEjabberd) {
  console.log('No ejabberd here (.ci/run shows how): the chat is tested without a real server.');
}

const STEPS: [string, string, Record<string, string>?][] = [
  ['Types', 'tsc'],
  ['Lint and format', 'biome ci --colors=off'],
  ['Tests', 'jest'],
  [
    'Bundles for Android and iOS',
    'expo export --platform android --platform ios --output-dir dist/phones',
  ],
  ['Native projects', 'node scripts/prebuild.ts'],
  [
    'The app as the browser tests drive it',
    'expo export --platform web --output-dir dist/test',
    { EXPO_PUBLIC_TEST_BUILD: '1' },
  ],
  ['Browser tests', 'playwright test'],
];

rmSync('dist', { recursive: true, force: true });

for (const [name, command, env] of STEPS) {
  const began = Date.now();
  console.log(`\n— ${name}`);
  try {
    await run(command, { env });
  } catch (failure) {
    console.error(`${name}: ${(failure as Error).message.trim()}`);
    process.exit(1);
  }
  console.log(`  ${Math.round((Date.now() - began) / 1000)} s`);
}
