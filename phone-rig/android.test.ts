/*
 * Hands `testRelease` one merged set of roads for Android: the shared ones, plus those for its
 * camera and its pushes.
 */
import { ANDROID_CAMERA, ERRANDS } from './roads/errands.ts';
import { LISTENING } from './roads/listening.ts';
import { ANDROID_PUSHES, PUSHES } from './roads/pushes.ts';
import { TOUR } from './roads/tour.ts';
import { WAYS_IN } from './roads/waysIn.ts';
import { testRelease } from './testRelease.ts';

testRelease('android', {
  ...WAYS_IN,
  ...ERRANDS,
  ...ANDROID_CAMERA,
  ...TOUR,
  ...LISTENING,
  ...PUSHES,
  ...ANDROID_PUSHES,
});
