import { useSyncExternalStore } from 'react';
import { closeWithSession } from '../../session/sessionClosers';

export type UnsentAnswer = { choices: number[]; text: string };

const NOTHING: UnsentAnswer = { choices: [], text: '' };

/** By question. Outside the cards, which a list reuses, and outside the store, which is saved. */
const unsent = new Map<number, UnsentAnswer>();
const watchers = new Set<() => void>();

closeWithSession(() => unsent.clear());

function watch(watcher: () => void) {
  watchers.add(watcher);
  return () => {
    watchers.delete(watcher);
  };
}

/** Without an answer, forgets the one that was kept. */
export function setUnsentAnswer(questionId: number, answer?: UnsentAnswer) {
  if (answer) unsent.set(questionId, answer);
  else unsent.delete(questionId);
  for (const watcher of watchers) watcher();
}

export const useUnsentAnswer = (questionId: number) =>
  useSyncExternalStore(watch, () => unsent.get(questionId) ?? NOTHING);
