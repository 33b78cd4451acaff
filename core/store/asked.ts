import { closeWithSession } from '../session/sessionClosers';
import type { OfflineAction } from './outbox';
import type { RootState } from './rootReducer';

/** A question's place among all questions, and the state in which it set out. Its answer knows of nothing later. */
export type Asked = { number: number; state: RootState };

let lastNumber = 0;
/** The question whose answer has brought each record. */
const broughtBy = new Map<string, number>();

closeWithSession(() => broughtBy.clear());

export function ask(state: RootState): Asked {
  lastNumber += 1;
  return { number: lastNumber, state };
}

/** Takes the record's copy, unless the answer to a later question has brought one already. */
export function takesCopy({ number }: Asked, table: string, id: string | number): boolean {
  const record = `${table} ${id}`;
  if ((broughtBy.get(record) ?? 0) > number) return false;
  broughtBy.set(record, number);
  return true;
}

/** The outbox's writes that an answer may not know: those that have arrived since, and those that wait. */
export function writesSince({ state }: Asked, { offline }: RootState): OfflineAction[] {
  const known = new Set(state.offline.arrived);
  const since = offline.arrived.filter((arrived) => !known.has(arrived));
  return [...since.map(({ write }) => write), ...offline.outbox];
}
