import { ERRANDS } from './roads/errands.ts';
import { WAYS_IN } from './roads/waysIn.ts';
import { testRelease } from './testRelease.ts';

testRelease('ios', {
  ...WAYS_IN,
  ...ERRANDS,
});
