import { isEqual } from '../../tables/entityTable';
import { type Id, type Parts, type Records, takeApart, type Value } from './layout';
import { type Places, updatePlaces } from './places';

/** Texts to write, by where they are kept; null removes one. */
export type Changes = Map<string, string | null>;

/** A record with its place in the key's list of ids. A record that isn't listed has none. */
export type SavedRecord = [place: number | null, id: Id, record: object];

export type ListedRecord = [place: number, id: Id, record: object];

/** Knows what is saved of one key of the state, and finds what a new value makes different. */
export class SavedKey {
  private key: string;
  private parts: Parts;
  private restText: string;
  private initial: Value;
  private listed: ListedRecord[];
  /** Made with the first change: a start has no time for it. */
  private places: Places | undefined;
  private count: number | undefined;

  constructor(key: string, initial: Value, value: Value, restText: string, listed: ListedRecord[]) {
    this.key = key;
    this.initial = initial;
    this.parts = takeApart(key, value);
    this.restText = restText;
    this.listed = listed;
  }

  collect(value: Value, changes: Changes) {
    const { records, order, rest } = takeApart(this.key, value);
    // What is as at first needs no room: a full phone can still forget it.
    const restText = isEqual(rest, takeApart(this.key, this.initial).rest)
      ? ''
      : JSON.stringify(rest);
    if (restText !== this.restText) changes.set(this.key, restText || null);
    this.restText = restText;

    this.places ??= new Map(this.listed.splice(0).map(([place, id]) => [id, place]));
    const { places } = this;
    const changed = new Set(order === this.parts.order ? [] : updatePlaces(places, order));
    for (const key of this.changedRecords(records)) {
      // The key is a text, while the list may hold the id as a number.
      changed.add(places.has(Number(key)) ? Number(key) : key);
    }
    for (const id of changed) {
      const record = records[id];
      const saved = [places.get(id) ?? null, id, record];
      changes.set(`${this.key}/${id}`, record === undefined ? null : JSON.stringify(saved));
    }
    this.parts = { records, order, rest };
  }

  private changedRecords(after: Records): string[] {
    const before = this.parts.records;
    if (after === before) return [];
    const ids = Object.keys(after);
    const changed = ids.filter((id) => after[id] !== before[id]);
    const kept = ids.length - changed.filter((id) => before[id] === undefined).length;
    this.count ??= Object.keys(before).length;
    if (kept < this.count) {
      for (const id in before) if (after[id] === undefined) changed.push(id);
    }
    this.count = ids.length;
    return changed;
  }
}
