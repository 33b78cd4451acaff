import type { Picked } from '../device/files/picked';
import { press } from './press';

/** Opens one picker at a time and reports its file. A cancelled pick changes nothing. */
export const pickInto = (
  onChange: (file: Picked) => void,
  pick: () => Promise<Picked | undefined>,
) =>
  press('file picker', async () => {
    const file = await pick();
    if (file) onChange(file);
  });
