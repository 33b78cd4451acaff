import type { Routes } from './call.ts';

/**
 * Nobody's finger makes the app ask for one address so many times in so many milliseconds. With another
 * query each time it may be a long list, up to three times as often.
 */
const LOOP = { times: 15, within: 3000 };

/** No part of the seeded world: whoever resets it, or clears the requests, hides no loop. */
const asked = new Map<string, number[]>();
const loops = new Set<string>();

export function watchForLoop(address: string) {
  count(address, LOOP.times);
  count(`${address.split('?')[0]}?…`, LOOP.times * 3);
}

function count(address: string, limit: number) {
  const now = Date.now();
  const times = [...(asked.get(address) ?? []), now].filter((time) => time > now - LOOP.within);
  asked.set(address, times);
  if (times.length >= limit) loops.add(address);
}

export const loopOrders: Routes = {
  /** Names the addresses that were asked for without pause, and forgets them. */
  'POST /control/loops/take': () => {
    const found = [...loops];
    asked.clear();
    loops.clear();
    return found;
  },
};
