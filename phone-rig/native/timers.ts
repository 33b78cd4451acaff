/*
 * Runs the app's timers without a clock of its own. Starting one stores its work under a new id
 * and winds it; when the order comes back with that id, `ring` does the work. Animation frames and
 * native animations are such timers too, so `stopTimer` ends them all.
 */
import { enqueue, tellDriver } from './driver.ts';

const FRAME = 16;

type Work = (...args: unknown[]) => void;

const timers = new Map<number, { work: () => void; interval?: number }>();
const animations = new Set<number>();
let lastId = 0;

/** The driver keeps the time: this runtime sleeps until its next message. */
function wind(id: number, delay: number) {
  if (delay > 0) tellDriver('timer', id, delay);
  else enqueue('timer', id);
}

const starter =
  (repeats: boolean) =>
  (work: Work, delay = 0, ...args: unknown[]) => {
    lastId += 1;
    timers.set(lastId, { work: () => work(...args), interval: repeats ? delay : undefined });
    wind(lastId, delay);
    return lastId;
  };

export const startTimer = starter(false);
export const startInterval = starter(true);

export function stopTimer(id: number) {
  timers.delete(id);
  animations.delete(id);
}

export function ring(id: number) {
  const timer = timers.get(id);
  // A stopped timer may still ring, because stopping doesn't tell the driver.
  if (!timer) return;
  // An interval of 0 repeats too, hence the comparison with undefined. Winding comes before the
  // work, so work that throws doesn't end its interval.
  if (timer.interval === undefined) stopTimer(id);
  else wind(id, timer.interval);
  timer.work();
}

/** The timer of something that moves natively: until its end the screen isn't at rest. */
export function startAnimation(end: () => void, duration: number) {
  const id = startTimer(end, duration);
  animations.add(id);
  return id;
}

/**
 * Frames pass one after another: 3 frames are three timers of 16 in a row. The answer is true when
 * no native animation is left.
 */
export async function passFrames(count: number) {
  for (let frame = 0; frame < count; frame += 1) {
    await new Promise((passed) => startTimer(passed, FRAME));
  }
  return animations.size === 0;
}

export const timerGlobals = {
  setTimeout: startTimer,
  setInterval: startInterval,
  clearTimeout: stopTimer,
  clearInterval: stopTimer,
  requestAnimationFrame: (draw: Work) => startTimer(() => draw(Date.now()), FRAME),
  cancelAnimationFrame: stopTimer,
  nativePerformanceNow: Date.now,
};
