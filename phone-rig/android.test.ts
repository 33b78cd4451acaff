import { ERRANDS } from './roads/errands.ts';
import { TOUR } from './roads/tour.ts';
import { WAYS_IN } from './roads/waysIn.ts';
import { testRelease } from './testRelease.ts';

testRelease('android', {
  ...WAYS_IN,
  ...ERRANDS,
  ...TOUR,
});
