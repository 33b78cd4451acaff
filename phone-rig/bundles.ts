import { globSync } from 'node:fs';
import { asBuildEnvironment, platformSettings } from '../local-platform/settings.ts';
import { run } from '../scripts/commands.ts';
import type { System } from './protocol.ts';

/** Where the bundles believe the platform to be. Nothing listens there: the driver carries it all. */
export const BUNDLED_ORIGIN = 'http://localhost:4010';
export const BUNDLED_PUSH_PORT = '4011';

const folderOf = (os: System) => `dist/${os}-js`;

export function findBundle(os: System): string {
  const [bundle] = globSync(`${folderOf(os)}/_expo/**/*.js`);
  if (!bundle) throw new Error(`No bundle in ${folderOf(os)}: run phone-rig/bundles.ts first.`);
  return bundle;
}

export function buildBundle(os: System) {
  const env = asBuildEnvironment(platformSettings(BUNDLED_ORIGIN, BUNDLED_PUSH_PORT));
  const command = `expo export --platform ${os} --no-bytecode --output-dir ${folderOf(os)}`;
  return run(command, { quiet: true, env });
}

if (import.meta.main) await Promise.all([buildBundle('android'), buildBundle('ios')]);
