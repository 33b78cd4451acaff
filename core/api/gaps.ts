/**
 * What is open may lack something: anything, after the network was away; what live events tell,
 * until their connection stands; what a press has changed whose answer got lost.
 */
export type Gap = 'network' | 'live' | 'press';

type Listener = (gap: Gap) => void;

/** However often the network comes and goes, what is open loads only now and then. */
const PAUSE_MS = 5_000;

const listeners = new Set<Listener>();
let ended: Gap | undefined;
let isResting = false;

export function onGapEnd(listener: Listener) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Whatever is open catches up. */
export function tellGapEnd(gap: Gap) {
  ended = ended && ended !== gap ? 'network' : gap;
  if (!isResting) catchUp();
}

function catchUp() {
  isResting = ended !== undefined;
  if (!ended) return;
  const gap = ended;
  ended = undefined;
  setTimeout(catchUp, PAUSE_MS);
  for (const listener of listeners) listener(gap);
}
