import type { KeyValueStore } from '../../device/storage/keyValueStore';
import { isReplaceable, isUnsentRecord } from './layout';
import { reportSoon } from './report';
import type { Changes } from './savedKey';

/** Holds all changes of one write while they are carried out one by one. */
export const JOURNAL = 'unfinished';

const OLD_POST = /^(trunes|comments)\/(\d+)$/;

/** Writes changes so that the next start finds all of them or none. */
export class Writer {
  private storage: KeyValueStore;
  private hasJournal = false;
  private isFull = false;

  constructor(storage: KeyValueStore) {
    this.storage = storage;
  }

  /** Empties `changes` once they are written; what can't be written stays in it for the next time. */
  write(changes: Changes) {
    while (changes.size > 0) {
      try {
        this.carryOut(changes);
        changes.clear();
      } catch (failure) {
        if (this.makeRoom(changes)) continue;
        if (!this.isFull) reportSoon('STORE_FULL', failure);
        this.isFull = true;
        this.saveWhatFits(changes);
        return;
      }
    }
  }

  /** Ends what the app was writing when it was stopped. */
  finishInterrupted() {
    const text = this.storage.get(JOURNAL);
    if (text === undefined) return;
    this.hasJournal = true;
    this.write(readJournal(text));
    this.dropJournal();
  }

  private carryOut(changes: Changes) {
    if (changes.size > 1 || this.hasJournal) {
      this.storage.set(JOURNAL, toJournal(changes));
      this.hasJournal = true;
    }
    for (const [key, text] of changes) this.put(key, text);
    this.dropJournal();
  }

  private put(key: string, text: string | null) {
    if (text === null) this.storage.remove(key);
    else this.storage.set(key, text);
  }

  private dropJournal() {
    if (!this.hasJournal) return;
    try {
      this.storage.remove(JOURNAL);
      this.hasJournal = false;
    } catch {
      // The next write puts its own in its place.
    }
  }

  /**
   * Gives up what the platform can tell again: the older half of the posts and comments that are
   * kept, and after the last of them all the rest.
   */
  private makeRoom(changes: Changes): boolean {
    const kept = new Set([...this.storage.keys(), ...changes.keys()]);
    const replaceable = [...kept].filter(isReplaceable);
    const posts = replaceable.filter((key) => OLD_POST.test(key)).sort((a, b) => idOf(a) - idOf(b));
    const given = posts.length > 0 ? posts.slice(0, Math.ceil(posts.length / 2)) : replaceable;
    this.remove(given, changes);
    return given.length > 0;
  }

  private remove(keys: string[], changes: Changes) {
    try {
      for (const key of keys) {
        this.storage.remove(key);
        changes.delete(key);
      }
    } catch {
      this.startAnew(changes);
    }
  }

  /** Full to its last byte the storage takes no removal: what can't be replaced is written anew. */
  private startAnew(changes: Changes) {
    for (const key of this.storage.keys()) {
      if (!changes.has(key)) changes.set(key, this.storage.get(key) ?? null);
    }
    for (const [key, text] of [...changes]) {
      if (text === null || key === JOURNAL || isReplaceable(key)) changes.delete(key);
    }
    this.storage.clear();
    this.hasJournal = false;
  }

  /** What is to go makes room, what the user wrote comes next, and nothing holds up anything else. */
  private saveWhatFits(changes: Changes) {
    const gone = [...changes.keys()].filter((key) => changes.get(key) === null);
    // First, the journal: at the next start it would undo what is written now.
    this.remove([JOURNAL, ...gone], changes);
    this.hasJournal = false;
    for (const [key, text] of [...changes].sort(([one], [other]) => rank(one) - rank(other))) {
      try {
        this.storage.set(key, text as string);
        changes.delete(key);
      } catch (failure) {
        if (isUnsentRecord(key)) reportSoon('OUTBOX_NOT_SAVED', failure);
      }
    }
  }
}

/** What was not sent can only be sent by its session. */
const SESSION = ['session', 'auth', 'purgatory'];

const rank = (key: string) => (SESSION.includes(key) || isUnsentRecord(key) ? 0 : 1);

const idOf = (key: string) => Number(OLD_POST.exec(key)?.[2]);

function toJournal(changes: Changes): string {
  const members = [...changes].map(([key, text]) => `${JSON.stringify(key)}:${text}`);
  return `{${members.join(',')}}`;
}

function readJournal(text: string): Changes {
  try {
    const changes = Object.entries(JSON.parse(text) as Record<string, unknown>);
    return new Map(
      changes.map(([key, value]) => [key, value && JSON.stringify(value)] as const),
    ) as Changes;
  } catch (failure) {
    reportSoon('JOURNAL_DAMAGED', failure);
    return new Map();
  }
}
