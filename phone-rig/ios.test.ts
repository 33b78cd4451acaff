/*
 * Merges the tables of roads into one and hands it to `testRelease` for iOS; where two share a
 * key, the one spread later wins.
 */
import { ERRANDS } from './roads/errands.ts';
import { LISTENING } from './roads/listening.ts';
import { PRESENTED_SCREENS } from './roads/presentedScreens.ts';
import { IOS_PUSHES, PUSHES } from './roads/pushes.ts';
import { SWIPES } from './roads/swipes.ts';
import { TOUR } from './roads/tour.ts';
import { WAYS_IN } from './roads/waysIn.ts';
import { testRelease } from './testRelease.ts';

testRelease('ios', {
  ...WAYS_IN,
  ...ERRANDS,
  ...TOUR,
  ...LISTENING,
  ...PRESENTED_SCREENS,
  ...SWIPES,
  ...PUSHES,
  ...IOS_PUSHES,
});
