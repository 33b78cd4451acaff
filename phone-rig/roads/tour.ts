import { type Guide, WALKS } from '../../e2e/tourWalks.ts';
import { BUNDLED_ORIGIN } from '../bundles.ts';
import type { Phone } from '../driver/startPhone.ts';
import type { Rig, Roads } from '../testRelease.ts';
import { enterSphere } from './steps.ts';

async function scrollToEnd(phone: Phone) {
  const list = phone.screen
    .shown()
    .find(({ name, props }) => name === 'RCTScrollView' && !props.horizontal);
  while (list && phone.scrollOn(list)) await phone.rest();
}

async function startGuide({ startSignedIn, platform }: Rig): Promise<Guide> {
  const phone = await startSignedIn();
  return {
    platform: { ...platform, env: { BASIC_URL: BUNDLED_ORIGIN } },
    // Each step has waited for the screen's rest, and has looked for complaints.
    stop: async () => {},
    stopAllTheWayDown: () => scrollToEnd(phone),
    see: phone.find,
    press: (name, role = 'button') => phone.press(name, role),
    hold: phone.hold,
    type: phone.type,
    enterSphere: (externalId) => enterSphere(phone, externalId),
    open: phone.open,
    back: phone.back,
  };
}

/** Every screen of the signed-in app, by the walks of the browser's tour. */
export const TOUR: Roads = Object.fromEntries(
  Object.entries(WALKS).map(([name, walk]) => [
    `the screens of ${name}`,
    async (rig: Rig) => walk(await startGuide(rig)),
  ]),
);
