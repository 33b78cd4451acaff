import { after, before, describe, type TestContext, test } from 'node:test';
import { expectNoLoops, type Platform, startPlatform } from '../local-platform/startPlatform.ts';
import { type Phone, startPhone } from './driver/startPhone.ts';
import type { Opening, Saved, System } from './protocol.ts';
import { HOME, signIn } from './roads/steps.ts';

/** What a test is given. Its phones end with it. */
export type Rig = {
  os: System;
  platform: Platform;
  /** The app as it comes from the store. */
  start: (opening?: Opening) => Phone;
  /** The app on Léa's phone, where she has signed in before. */
  startSignedIn: (opening?: Opening) => Promise<Phone>;
};

/** Tests by their names. */
export type Roads = Record<string, (rig: Rig) => Promise<unknown>>;

export function testRelease(os: System, roads: Roads) {
  let local: Awaited<ReturnType<typeof startPlatform>>;
  let leasPhone: Saved | undefined;

  async function take(road: Roads[string], context: TestContext) {
    const { platform } = local;
    let phone: Phone | undefined;
    context.after(() => {
      phone?.stop();
      return expectNoLoops(platform);
    });
    // One app at a time: a second start is a restart.
    const start = (opening?: Opening) => {
      phone?.stop();
      phone = startPhone(os, platform, opening);
      return phone;
    };
    async function startSignedIn(opening?: Opening) {
      if (!leasPhone) {
        const first = start();
        await signIn(first, 'lea');
        await first.find(HOME);
        await first.rest();
        leasPhone = first.saved;
      }
      const again = start({ saved: leasPhone, ...opening });
      if (!opening) await again.find(HOME);
      await again.rest();
      return again;
    }
    await road({ os, platform, start, startSignedIn });
    // What the last step has set off may still complain.
    await phone?.rest();
  }

  describe(`the release on ${os}`, () => {
    before(async () => {
      local = await startPlatform();
    });
    after(() => local.stop());
    for (const [name, road] of Object.entries(roads)) {
      test(name, { timeout: 300_000 }, (context) => take(road, context));
    }
  });
}
