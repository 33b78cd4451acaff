import { ERRANDS } from './roads/errands.ts';
import { ANDROID_BADGE, PUSHES } from './roads/pushes.ts';
import { TOUR } from './roads/tour.ts';
import { WAYS_IN } from './roads/waysIn.ts';
import { testRelease } from './testRelease.ts';

testRelease('android', {
  ...WAYS_IN,
  ...ERRANDS,
  ...TOUR,
  ...PUSHES,
  ...ANDROID_BADGE,
});
