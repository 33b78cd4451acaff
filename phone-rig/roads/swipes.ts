import assert from 'node:assert/strict';
import { withDescendants } from '../driver/views.ts';
import type { Roads } from '../testRelease.ts';
import { enterSphere, HOME } from './steps.ts';

/** A finger at the edge of an iPhone shows the screen beneath before any route has closed. */
export const SWIPES: Roads = {
  async 'the home that a swipe uncovers has the newest count'({ startSignedIn, platform }) {
    const phone = await startSignedIn();
    const readCount = () =>
      phone.screen.all().find(({ props }) => props.accessibilityLabel?.startsWith('Mes sphères, '))
        ?.props.accessibilityLabel;
    const home = phone.screen
      .all()
      .findLast(
        (view) =>
          view.parent?.name === 'RNSScreenStack' &&
          withDescendants(view).some(({ props }) => props.text === HOME),
      );
    const before = readCount();
    assert.ok(home && before);

    await enterSphere(phone, 'cafe');
    const asked = phone.requests.length;
    await platform.control('as/nora/trune/write', { string: 'Un diable ?', sphere_id: 'logement' });
    await phone.until('the news', () => phone.requests.length > asked);
    await phone.rest();
    assert.equal(readCount(), before, 'The covered home was drawn');
    phone.tell('fire', home.tag, 'topWillAppear', {});
    await phone.until('the newest count', () => readCount() !== before);
  },

  async 'a comment gets its arrow from the first swipe on'({ startSignedIn }) {
    const phone = await startSignedIn();
    await phone.open('Thread', { externalId: 'cafe', truneId: 109901 });
    const countTexts = () => phone.screen.texts().length;
    const before = countTexts();
    const rows = phone.screen.shown().filter(({ name }) => name === 'RNGestureHandlerDetector');
    for (const { tag } of rows) phone.tell('drag', tag, { translationX: 80 });
    await phone.until('the arrow', () => countTexts() === before + 1);
  },
};
