import type { FeatureFlags } from './appConfig';
import { isTestBuild } from './nativeConfig';

/** What a browser test changes of the build before the app starts. */
export type TestSettings = {
  feature?: Partial<FeatureFlags>;
  /** Core screens to show in place of this build's own. */
  coreScreens?: string[];
};

declare global {
  var kelvaroTest: (TestSettings & { env?: Record<string, string> }) | undefined;
}

/** Empty in a release: only a test build looks. */
export const testSettings: TestSettings = (isTestBuild && globalThis.kelvaroTest) || {};
