import { cpSync, existsSync, mkdtempSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { run } from './commands.ts';

/** Generates the native projects of both phones in a throw-away folder, to see that they still can be. */
const folder = mkdtempSync(join(tmpdir(), 'kelvaro-native-'));
const LEFT_BEHIND = ['node_modules', 'dist', '.git', 'android', 'ios', '.expo'];

try {
  cpSync('.', folder, {
    recursive: true,
    filter: (source) => !LEFT_BEHIND.includes(source),
  });
  symlinkSync(resolve('node_modules'), join(folder, 'node_modules'));
  await run(`cd "${folder}" && expo prebuild --no-install`, { env: { CI: '1' } });
  for (const project of ['android/app/build.gradle', 'ios/Podfile']) {
    if (!existsSync(join(folder, project))) throw new Error(`expo prebuild made no ${project}`);
  }
} finally {
  rmSync(folder, { recursive: true, force: true });
}
