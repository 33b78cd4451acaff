import type { UnknownAction } from '@reduxjs/toolkit';
import { dictionary } from './dictionary';

/** What an action for such a table says of itself. */
export type Apart = { of: string | number };

type Table<State> = (state: State | undefined, action: UnknownAction) => State;

/**
 * Keeps such a state for each thing that a screen shows, under its id. An action names the thing in
 * `meta.of`; one that names none (a sign-out, a lost exchange, a restart) concerns them all.
 */
export function keptApart<State>(table: Table<State>): Table<Record<string, State>> {
  const initial = table(undefined, { type: '' });
  return (held = dictionary(), action) => {
    const of = (action.meta as { of?: string | number } | undefined)?.of;
    const next = dictionary(held);
    let hasChanged = false;
    for (const id of of === undefined ? Object.keys(held) : [of]) {
      const before = held[id] ?? initial;
      const after = table(before, action);
      if (after === before) continue;
      hasChanged = true;
      if (after === initial) delete next[id];
      else next[id] = after;
    }
    return hasChanged ? next : held;
  };
}
