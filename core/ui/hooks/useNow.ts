import dayjs from 'dayjs';
import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

/** Tells its listeners when the unit of time changes, and when the person is back in the app. */
function createClock(unit: 'minute' | 'day') {
  const listeners = new Set<() => void>();
  let stop: (() => void) | undefined;
  let ticks = 0;

  function run() {
    const next = dayjs().add(1, unit).startOf(unit);
    const timer = setTimeout(tick, next.diff());
    const foreground = AppState.addEventListener('change', (state) => state === 'active' && tick());
    return () => {
      clearTimeout(timer);
      foreground.remove();
    };
  }

  function tick() {
    stop?.();
    stop = run();
    ticks++;
    for (const listener of listeners) listener();
  }

  function watch(listener: () => void) {
    listeners.add(listener);
    stop ??= run();
    return () => {
      listeners.delete(listener);
      if (listeners.size > 0) return;
      stop?.();
      stop = undefined;
    };
  }

  /** React asks more than once for each drawing, and a date takes an old phone half a millisecond. */
  function once<Answer>(read: () => Answer) {
    let answered: { at: number; answer: Answer } | undefined;
    return () => {
      if (answered?.at !== ticks) answered = { at: ticks, answer: read() };
      return answered.answer;
    };
  }

  return { watch, once };
}

const days = createClock('day');
const minutes = createClock('minute');

/** What depends on today, such as "yesterday". Whoever asks is drawn again when the answer changes. */
export const useToday = <Answer extends string | number | boolean>(read: () => Answer) =>
  useSyncExternalStore(days.watch, days.once(read));

/** What depends on the time of day, such as "5 h". */
export const useNow = <Answer extends string | number | boolean | undefined>(read: () => Answer) =>
  useSyncExternalStore(minutes.watch, minutes.once(read));
