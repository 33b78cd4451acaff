import type { Roads } from '../testRelease.ts';
import { HOME, signIn } from './steps.ts';

export const WAYS_IN: Roads = {
  async 'it starts, signs in, and is still signed in after a restart'({ start }) {
    const phone = start();
    await signIn(phone, 'lea');
    await phone.find(HOME);
    await phone.rest();
    await start({ saved: phone.saved }).find(HOME);
  },
};
