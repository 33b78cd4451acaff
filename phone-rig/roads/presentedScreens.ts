import assert from 'node:assert/strict';
import { BUNDLED_ORIGIN } from '../bundles.ts';
import type { Phone } from '../driver/startPhone.ts';
import type { Roads } from '../testRelease.ts';
import { enterSphere } from './steps.ts';

/** Puts a link to a page of the platform in place of these fields of every answer. */
function linkIn(phone: Phone, fields: string, path: string) {
  const text = JSON.stringify(`Voir [ce lien](${BUNDLED_ORIGIN}${path})`);
  const field = new RegExp(`"(${fields})":"(\\\\.|[^"])*"`, 'g');
  phone.rewriteAnswers((answer) => answer.replace(field, `"$1":${text}`));
}

async function expectInSight(phone: Phone, route: string) {
  await phone.reach(route);
  const presented = phone.screen
    .all()
    .filter(({ props }) => /modal/i.test(`${props.stackPresentation}`));
  assert.equal(presented.length, 0, `A presented screen hides ${route}`);
}

async function followLink(phone: Phone, route: string) {
  await phone.press('ce lien', 'link');
  await expectInSight(phone, route);
}

/** iOS keeps a presented screen above all stacks, whatever is pushed after it. */
export const PRESENTED_SCREENS: Roads = {
  async 'a sphere that is opened from a profile does not lie beneath it'({ startSignedIn }) {
    const phone = await startSignedIn();
    linkIn(phone, 'bio|bio_original', '/sphere/cafe');
    await phone.open('MiniProfileModal', { login: 'sam' });
    await phone.open('Profile', { login: 'sam', type: 'ORG_PROFILE', entityId: 1 });
    await followLink(phone, 'Messages');
  },

  async 'a calendar that is opened from a charter does not lie beneath it'({ startSignedIn }) {
    const phone = await startSignedIn();
    linkIn(phone, 'content', '/sphere/projets/agenda');
    await phone.press('Un vélo pour tous');
    await followLink(phone, 'Calendar');
  },

  async 'a sphere that opens by itself does not lie beneath a profile of another one'(rig) {
    const phone = await rig.startSignedIn();
    await enterSphere(phone, 'cafe');
    await phone.open('Profile', { login: 'sam', type: 'ORG_PROFILE', entityId: 1 });
    await enterSphere(phone, 'lisbonne');
    await expectInSight(phone, 'Messages');
    await phone.back();
    assert.equal((await phone.route())?.name, 'Messages');
  },
};
