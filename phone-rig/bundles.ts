import { globSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname } from 'node:path';
import { asBuildEnvironment, platformSettings } from '../local-platform/settings.ts';
import { run } from '../scripts/commands.ts';
import type { System } from './protocol.ts';

/** Where the bundles believe the platform to be. Nothing listens there: the driver carries it all. */
export const BUNDLED_ORIGIN = 'http://localhost:4010';
export const BUNDLED_PUSH_PORT = '4011';

const folderOf = (os: System) => `dist/${os}`;

export function findBundle(os: System): string {
  const [bundle] = globSync(`${folderOf(os)}/_expo/**/*.js`);
  if (!bundle)
    throw new Error(`No bundle in ${folderOf(os)}: "node phone-rig/bundles.ts" builds it.`);
  return bundle;
}

function findCompiler() {
  const { resolve } = createRequire(import.meta.resolve('react-native/package.json'));
  const machine = process.platform === 'darwin' ? 'osx-bin' : 'linux64-bin';
  return `${dirname(resolve('hermes-compiler/package.json'))}/hermesc/${machine}/hermesc`;
}

/**
 * The two steps of Gradle and Xcode: one file of JavaScript, which they don't minify, and the
 * bytecode of that file. The rig runs the file.
 */
export async function buildBundle(os: System) {
  const env = asBuildEnvironment(platformSettings(BUNDLED_ORIGIN, BUNDLED_PUSH_PORT));
  const folder = folderOf(os);
  const bundling = `expo export --platform ${os} --no-minify --no-bytecode --output-dir ${folder}`;
  await run(bundling, { quiet: true, env });
  const compiling = `"${findCompiler()}" -w -O -output-source-map -emit-binary -out ${folder}/index.hbc`;
  await run(`${compiling} ${findBundle(os)}`, { quiet: true });
}

if (import.meta.main) await Promise.all([buildBundle('android'), buildBundle('ios')]);
