import type { OfflineAction } from '../outbox';
import type { Value } from './layout';

export const isRecord = (value: unknown): value is Value =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Whether a value has lists and records where the initial one has them. */
export function hasShapeOf(initial: unknown, value: unknown): boolean {
  if (Array.isArray(initial)) return Array.isArray(value) && !value.includes(null);
  if (!isRecord(initial)) return true;
  return (
    isRecord(value) &&
    Object.entries(initial).every(([field, held]) => hasShapeOf(held, value[field]))
  );
}

/** Whether the outbox could send this entry. */
export function isSendable(entry: Value): boolean {
  const { type, meta } = entry as Partial<OfflineAction>;
  if (typeof type !== 'string' || !isRecord(meta?.offline)) return false;
  const { effect } = meta.offline;
  if (effect === undefined) return true;
  return (
    typeof effect?.url === 'string' && (!effect.uploads || Array.isArray(effect.uploads.files))
  );
}
