import axios, { AxiosError, type InternalAxiosRequestConfig } from 'axios';
import { authActions } from '../session/auth';
import { currentEpoch } from '../session/sessionEpoch';
import { loggedOutAsync } from '../session/signOut';
import { STATUS_ERROR, STATUS_WAITING_SENDING } from '../tables/unsentWrites';
import {
  isBeingSent,
  OFFLINE_CREATE,
  OFFLINE_DELETE,
  offlineActions,
  takeTemporaryId,
} from './outbox';
import { onWriteRefused } from './outboxSender';
import { PhoneStub } from './phoneStub';

// The checks of a development build would take most of the time.
jest.mock('@reduxjs/toolkit', () =>
  jest.requireActual(
    '../../node_modules/@reduxjs/toolkit/dist/cjs/redux-toolkit.production.min.cjs',
  ),
);

/**
 * Random days in the life of the outbox. Whatever happens, no write is lost without the user seeing
 * it (but by a sign-out), no write or file is sent again after its answer, none in another user's name,
 * none that was taken back, no comment before an earlier one of its thread.
 * A failure names its seed: run it again with SEED=... and only that day with DAY=...
 */
const SEED = Number(process.env.SEED ?? Date.now() % 1_000_000);
const DAYS = 2000;

const HOUR_MS = 3_600_000;
const TOKEN_LIFE_S = 4 * 3600;

const drain = () => new Promise((resolve) => setImmediate(resolve));

/** A clock that jumps from timer to timer: a day passes in milliseconds. */
class Clock {
  private now = Date.now();
  private timers = new Map<number, { due: number; run: () => void }>();
  private count = 0;

  install() {
    const { setTimeout, clearTimeout } = globalThis;
    const start = (run: (...given: unknown[]) => void, delay = 0, ...given: unknown[]) => {
      this.count += 1;
      this.timers.set(this.count, { due: this.now + delay, run: () => run(...given) });
      return this.count;
    };
    const stop = (timer: number) => this.timers.delete(timer);
    const time = jest.spyOn(Date, 'now').mockImplementation(() => this.now);
    Object.assign(globalThis, { setTimeout: start, clearTimeout: stop });
    return () => {
      Object.assign(globalThis, { setTimeout, clearTimeout });
      time.mockRestore();
    };
  }

  /** The phone sleeps: no timer runs meanwhile. */
  skip(ms: number) {
    this.now += ms;
  }

  stopTimers() {
    this.timers.clear();
  }

  async until(work: Promise<unknown>) {
    let isDone = false;
    work.finally(() => {
      isDone = true;
    });
    while (!isDone) await this.pass(500);
  }

  async pass(ms: number) {
    const end = this.now + ms;
    await drain();
    for (;;) {
      const next = [...this.timers].sort(([, one], [, other]) => one.due - other.due)[0];
      if (!next || next[1].due > end) break;
      const [timer, { due, run }] = next;
      this.timers.delete(timer);
      this.now = Math.max(this.now, due);
      run();
      await drain();
    }
    this.now = Math.max(this.now, end);
  }
}

const clock = new Clock();

function createRandom(seed: number) {
  let state = seed;
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
  return {
    chance: (part: number) => next() < part,
    upTo: (limit: number) => Math.floor(next() * limit),
    pick: <Item>(list: readonly Item[]) => list[Math.floor(next() * list.length)] as Item,
  };
}
type Random = ReturnType<typeof createRandom>;

type Mood =
  'answers' | 'answers late' | 'refuses' | 'unreachable' | 'silent' | 'swallows the answer';
const moods: Mood[] = [
  'answers',
  'answers late',
  'refuses',
  'unreachable',
  'silent',
  'swallows the answer',
];

/** A request of the outbox, as the platform sees it: a post's or comment's text, or the id of a deleted one. */
type Body = { string?: string; parent?: number; trune_id?: number };

const fileNames = (count: number) => Array.from({ length: count }, (_, at) => `${at}.txt`);

type Session = { login: string; until: number };

class Platform {
  mood: Mood = 'answers';
  /** The first thing the app has done that it never may. */
  offence = '';
  readonly posts = new Map<string, number>();
  readonly deleted = new Set<number>();
  readonly answered = new Set<string>();
  /** The texts that were deleted before they were sent. */
  readonly takenBack = new Set<string>();
  private readonly files = new Set<string>();
  private readonly underWay = new Set<string>();
  newestIn = new Map<number, number>();
  private readonly sessions = new Map<string, Session>();
  private connection = {};

  /** What is under way never reaches an app that has been stopped. */
  cutConnections() {
    this.connection = {};
    this.underWay.clear();
  }

  async exchange(config: InternalAxiosRequestConfig) {
    const sent = this.nameSent(config);
    if (!sent) return this.answer(config);
    if (this.answered.has(sent)) this.accuse('again after its answer', sent);
    if (this.underWay.has(sent)) this.accuse('twice at a time', sent);
    this.underWay.add(sent);
    try {
      const answer = await this.answer(config);
      if (!JSON.parse(answer.data).error) this.answered.add(sent);
      return answer;
    } finally {
      this.underWay.delete(sent);
    }
  }

  /** What the outbox sends: a write by its data, a file by its post and its name. */
  private nameSent(config: InternalAxiosRequestConfig) {
    if (this.isWrite(config)) return String(config.data);
    if (!config.url?.endsWith('/upload/attachment')) return undefined;
    const form = config.data as FormData;
    return `${form.get('sphere_id')} ${(form.get('userfile') as File).name}`;
  }

  private async answer(config: InternalAxiosRequestConfig) {
    const { connection, mood } = this;
    const session = this.sessions.get(String(config.headers.Authorization).replace('Bearer ', ''));
    if (this.isWrite(config) && Number(session?.until) < Date.now() / 1000) {
      this.accuse('with an expired token', config.data);
    }
    await new Promise((resolve) => setTimeout(resolve, mood === 'answers late' ? 20_000 : 100));
    if (mood === 'unreachable')
      throw new AxiosError('Network Error', AxiosError.ERR_NETWORK, config);
    const body = mood === 'silent' ? undefined : this.handle(config, mood);
    if (mood === 'silent' || mood === 'swallows the answer' || connection !== this.connection) {
      return this.keepWaiting(config);
    }
    return { data: JSON.stringify(body), status: 200, statusText: '', headers: {}, config };
  }

  private keepWaiting({ signal }: InternalAxiosRequestConfig) {
    return new Promise<never>((_, reject) => {
      signal?.addEventListener?.('abort', () => reject(new AxiosError('canceled')));
    });
  }

  private isWrite = ({ url = '' }: InternalAxiosRequestConfig) =>
    url.endsWith('/trune/write') || url.endsWith('/trune/delete');

  private handle(
    config: InternalAxiosRequestConfig,
    mood: Mood,
  ): { result?: unknown; error?: object } {
    const { url = '', data } = config;
    const session = this.sessions.get(String(config.headers.Authorization).replace('Bearer ', ''));
    if (url.endsWith('/person/login')) {
      return { result: this.openSession(JSON.parse(data)['signin-login']) };
    }
    if (url.endsWith('/person/statusAuthByToken')) {
      return { result: { isConnected: true, ...this.openSession(JSON.parse(data).login) } };
    }
    if (url.endsWith('/upload/attachment')) {
      if (mood === 'refuses') return { error: { code: 7, message: 'upload-refused' } };
      this.files.add(this.nameSent(config) ?? '');
      return { result: { url: '/file' } };
    }
    if (!this.isWrite(config)) return { result: {} };
    return this.write(data, session, mood);
  }

  private openSession(login: string) {
    const token = `${login}-${this.sessions.size}`;
    const until = Math.floor(Date.now() / 1000) + TOKEN_LIFE_S;
    this.sessions.set(token, { login, until });
    return { login, auth_token: token, expirationTimestamp: until };
  }

  private write(data: string, session: Session | undefined, mood: Mood) {
    const { string, parent, trune_id } = JSON.parse(data) as Body;
    const author = string?.split(' ')[0] ?? this.authorOf(trune_id);
    const needed = fileNames(Number(string?.split(' ')[3] ?? 0));
    if (author !== session?.login) this.accuse(`in the name of ${session?.login}`, data);
    if (!needed.every((name) => this.files.has(`${string} ${name}`)))
      this.accuse('without its files', data);
    if (this.takenBack.has(string ?? '')) this.accuse('though taken back', data);
    if (mood === 'refuses') return { error: { code: 12, message: 'refused', data: string } };
    if (string === undefined) this.deleted.add(trune_id as number);
    else if (!this.posts.has(string)) {
      const number = Number(string.split(' ')[1]);
      if (parent && number < (this.newestIn.get(parent) ?? 0)) this.accuse('too late', data);
      if (parent) this.newestIn.set(parent, number);
      this.posts.set(string, this.posts.size + 1);
    }
    return { result: { trune_id: string === undefined ? trune_id : this.posts.get(string) } };
  }

  private accuse(how: string, data: string) {
    this.offence ||= `sent ${how}: ${data}`;
  }

  private authorOf(id: number | undefined) {
    return [...this.posts].find(([, held]) => held === id)?.[0].split(' ')[0];
  }
}

/** What the user has written and expects to see, until it has arrived. */
type Write = { text: string; author: string };

class Day {
  readonly log: string[] = [];
  private readonly phone = new PhoneStub();
  private readonly refusals = new Set<unknown>();
  private writes: Write[] = [];
  private count = 0;
  private online = true;
  private epoch = currentEpoch();
  /** The phone was stopped while the user changed: the next request may find no session. */
  private isHalfSignedIn = false;
  /** A sign-out that was cut off may come once more, and costs nothing. */
  private wasSignedIn = false;
  private readonly random: Random;
  private readonly platform: Platform;

  constructor(random: Random, platform: Platform) {
    this.random = random;
    this.platform = platform;
  }

  private get state() {
    return this.phone.store.getState();
  }
  private get login() {
    return this.state.auth.isConnected ? this.state.auth.login : null;
  }

  async live() {
    const stopListening = onWriteRefused(({ data }) => this.refusals.add(data));
    await this.signIn('anna');
    for (let steps = 8 + this.random.upTo(16); steps > 0; steps -= 1) {
      const isStopped = this.random.chance(0.1);
      if (isStopped) await this.stopDuringStep();
      else await this.step();
      this.check();
    }
    await this.end();
    stopListening();
  }

  private async step() {
    const { random } = this;
    const steps: [number, string, () => unknown][] = [
      [6, 'write', () => this.write()],
      [2, 'delete', () => this.delete()],
      [2, 'network', () => this.setOnline(!this.online)],
      [3, 'platform', () => this.setMood(random.pick(moods))],
      [2, 'hours', () => clock.skip(random.upTo(6) * HOUR_MS)],
      [2, 'restart', () => this.restart()],
      [1, 'sign out', () => this.signOut()],
      [2, 'sign in', () => this.signIn(random.pick(['anna', 'bert']))],
    ];
    const [name, run] = random.pick(steps.flatMap(([weight, ...step]) => Array(weight).fill(step)));
    this.log.push(name);
    await run();
    await clock.pass(random.pick([0, 250, 1000, 4000, 35_000]));
  }

  private write() {
    const author = this.login;
    if (!author) return;
    this.count += 1;
    const fileCount = this.random.pick([0, 0, 0, 1, 2]);
    const text = `${author} ${this.count}${fileCount ? ` with ${fileCount} files` : ''}`;
    // The threads of each session are its own: what an earlier one had under way may arrive late.
    const thread = this.random.upTo(3);
    const parent = thread ? this.epoch * 10 + thread : undefined;
    const { dispatch } = this.phone.store;
    const id = takeTemporaryId(this.state);
    const trune = {
      id,
      string_original: text,
      isTmp: true,
      tmpStatus: STATUS_WAITING_SENDING,
      comments: [],
    };
    dispatch({ type: 'TRUNE_CREATE', id, trune });
    const meta = { idTmp: id, sphereExtId: 'sphere' };
    const files = fileNames(fileCount).map((filename) => ({ filename, base64: 'YQ==' }));
    dispatch({
      type: 'TRUNE_WRITE',
      meta: {
        offline: {
          queue: { method: OFFLINE_CREATE, key: id },
          effect: {
            url: '/trune/write',
            method: 'POST',
            params: { string: text, parent },
            uploads: fileCount
              ? { url: '/upload/attachment', target: { externalId: text }, files }
              : undefined,
          },
          commit: { type: 'TRUNE_COMMIT', meta },
          rollback: { type: 'TRUNE_ROLLBACK', meta },
        },
      },
    });
    this.writes.push({ text, author });
  }

  private delete() {
    const trune = this.random.pick(Object.values(this.state.trunes.byId));
    if (!trune || trune.isDeleted || !this.login) return;
    const { dispatch } = this.phone.store;
    const meta = { truneId: trune.id, sphereExtId: 'sphere' };
    this.writes = this.writes.filter(({ text }) => text !== trune.string_original);
    if (trune.isTmp && !isBeingSent(this.state.offline, trune.id)) {
      const queue = { method: OFFLINE_DELETE, key: trune.id };
      dispatch({ type: 'TRUNE_WRITE_REMOVE', meta: { offline: { queue } } });
      this.platform.takenBack.add(trune.string_original);
      dispatch({ type: 'TRUNE_DELETE_COMMIT', meta });
      return;
    }
    dispatch({ type: 'TRUNE_MARK_DELETE', ...meta });
    dispatch({
      type: 'TRUNE_DELETE',
      meta: {
        offline: {
          effect: { url: '/trune/delete', method: 'POST', params: { trune_id: trune.id } },
          commit: { type: 'TRUNE_DELETE_COMMIT', meta },
          rollback: { type: 'TRUNE_DELETE_ROLLBACK', meta },
        },
      },
    });
  }

  private setMood(mood: Mood) {
    this.log.push(mood);
    this.platform.mood = mood;
  }

  private setOnline(online: boolean) {
    this.online = online;
    this.phone.store.dispatch(offlineActions.changeOnlineStatus(online));
    this.platform.mood = online ? 'answers' : 'unreachable';
  }

  private async restart() {
    // Nothing but timers moves the stopped app from here on, and they are stopped as well.
    await drain();
    this.platform.cutConnections();
    clock.stopTimers();
    this.phone.restart();
    this.phone.store.dispatch(offlineActions.changeOnlineStatus(this.online));
  }

  /** What the last moment brought may be gone, but never half of it. */
  private async stopDuringStep() {
    const { answered, takenBack } = this.platform;
    const newestIn = new Map(this.platform.newestIn);
    const before = { writes: new Set(this.writes), held: new Set([...answered, ...takenBack]) };
    const epoch = currentEpoch();
    this.phone.stopAfter(this.random.upTo(8));
    this.log.push('stopped during');
    await this.step();
    await this.restart();
    if (epoch !== currentEpoch()) {
      this.forgetWrites();
      this.isHalfSignedIn = true;
    }
    this.writes = this.writes.filter((write) => before.writes.has(write) && this.isKnown(write));
    for (const told of [answered, takenBack]) {
      for (const text of told) if (!before.held.has(text)) told.delete(text);
    }
    this.platform.newestIn = newestIn;
  }

  private async signOut() {
    await clock.until(this.phone.store.dispatch(loggedOutAsync()));
    this.forgetWrites();
  }

  /** A session's end takes what it hadn't sent with it. */
  private forgetWrites() {
    if (this.epoch === currentEpoch()) return;
    this.writes = [];
    this.epoch = currentEpoch();
    this.isHalfSignedIn = false;
  }

  private async signIn(login: string) {
    this.log.push(login);
    await clock.until(
      this.phone.store.dispatch(authActions.loggedInAsync({ login, password: '' })),
    );
    this.phone.store.dispatch(offlineActions.changeOnlineStatus(this.online));
    this.forgetWrites();
  }

  /** The post's record while it is unsent, or another sign of what has become of it. */
  private isKnown({ text }: Write) {
    const isShown = Object.values(this.state.trunes.byId).some(
      ({ string_original }) => string_original === text,
    );
    return isShown || this.platform.posts.has(text) || this.refusals.has(text);
  }

  private check() {
    if (this.platform.offence) throw new Error(this.platform.offence);
    if (this.epoch !== currentEpoch() && !this.isHalfSignedIn && this.wasSignedIn)
      throw new Error('signed out by itself');
    this.wasSignedIn = this.login !== null && this.state.auth.accessToken !== null;
    this.forgetWrites();
    const lost = this.writes.find((write) => !this.isKnown(write));
    if (lost) throw new Error(`lost: ${lost.text}`);
  }

  /** With a network and a platform that works, everything arrives. */
  private async end() {
    this.setOnline(true);
    await clock.pass(90_000);
    this.check();
    const { offline, trunes } = this.state;
    if (offline.outbox.length > 0) throw new Error(`never sent: ${offline.outbox[0]?.type}`);
    const pending = Object.values(trunes.byId).find(
      ({ isTmp, tmpStatus, isDeleted }) => isDeleted || (isTmp && tmpStatus !== STATUS_ERROR),
    );
    if (pending) throw new Error(`pending without end: ${JSON.stringify(pending)}`);
  }
}

test(`no write is lost, sent twice or sent in another name (SEED=${SEED})`, async () => {
  const uninstall = clock.install();
  const days = process.env.DAY
    ? [Number(process.env.DAY)]
    : Array.from({ length: DAYS }, (_, day) => day);
  for (const number of days) {
    clock.stopTimers();
    const platform = new Platform();
    axios.defaults.adapter = (config) => platform.exchange(config);
    const day = new Day(createRandom(SEED + number), platform);
    try {
      await day.live();
    } catch (failure) {
      throw new Error(
        `SEED=${SEED} DAY=${number}: ${(failure as Error).message}\n${day.log.join(', ')}`,
      );
    }
  }
  uninstall();
}, 120_000);
