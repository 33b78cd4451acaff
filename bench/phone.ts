import type { Platform } from '../local-platform/startPlatform.ts';
import { startPhone } from '../phone-rig/driver/startPhone.ts';
import { HOME, signIn } from '../phone-rig/roads/steps.ts';
import type { Measure } from './measures';
import { median } from './median.ts';

/** A phone's engine interprets: it doesn't compile as it runs. */
const INTERPRETING = ['--no-opt', '--no-maglev', '--no-sparkplug'];
/** A block of the home. Its list comes after it. */
const BLOCK = 'Nivora';
const ROUNDS = 9;

/** Starts the release on Léa's phone, where she has signed in before. */
export async function measurePhone(platform: Platform): Promise<Measure[]> {
  const first = startPhone('android', platform);
  await signIn(first, 'lea');
  await first.find(HOME);
  await first.rest();
  first.stop();

  const ratios: number[] = [];
  const heaps: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const phone = startPhone('android', platform, { saved: first.saved }, INTERPRETING);
    const [block, list] = [await phone.find(BLOCK), await phone.find(HOME)];
    ratios.push(list.work / block.work);
    await phone.rest();
    heaps.push((await phone.measureHeap()) / 1e6);
    phone.stop();
  }
  return [
    {
      name: "a phone's work until the home's lists show, against that until its first frame",
      value: median(ratios),
      budget: 1.7,
    },
    { name: "megabytes of a phone's live heap at the home", value: median(heaps), budget: 36 },
  ];
}
