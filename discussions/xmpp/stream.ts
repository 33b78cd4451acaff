import { ConnectionStatus, LogLevel } from '../constants';
import { type Logger, maskSecrets } from '../logger';
import type { DiscussionSession } from '../types';
import { BoshConnection } from './boshConnection';
import { getBareJidFromJid, getDomainFromJid, isSameBareJid } from './jid';
import { awakeTime, currentPatience, noteWait } from './patience';
import { attribute, isError } from './xml';

export type StreamListener = {
  onStatus: (status: number, condition?: string) => void;
  /** What the server sends of its own accord. */
  onStanza: (stanza: Element) => void;
};

type Waiter = {
  name: string;
  to: string;
  onAnswer: (answer: Element) => void;
  onEnd?: () => void;
};

const WAIT_SECONDS = 60;
const HOLD = 1;
const WINDOW = 5;
const GOODBYE_PATIENCE_MS = 3000;

export const notConnected = () => new Error('Not connected');

/** The stanzas of one session, from its start to its end. It is never opened a second time. */
export class Stream {
  readonly logger: Logger;
  private readonly connection: BoshConnection;
  private listener?: StreamListener;
  private phase: 'opening' | 'open' | 'closing' | 'ended' = 'opening';
  private hasHeard = false;
  private isFlushDue = false;
  private goodbyeTimer?: ReturnType<typeof setTimeout>;
  private readonly waiters = new Map<string, Waiter>();

  constructor(boshUrl: string, logger: Logger, listener: StreamListener) {
    this.logger = logger;
    this.listener = listener;
    this.connection = new BoshConnection(boshUrl);
    if (logger.level < LogLevel.TRACE) return;
    this.connection.rawInput = (text) => logger.trace('XML input', maskSecrets(text));
    this.connection.rawOutput = (text) => logger.trace('XML output', maskSecrets(text));
  }

  /** The user's address, with this device's resource. */
  get jid() {
    return this.connection.jid;
  }

  get bareJid() {
    return getBareJidFromJid(this.jid);
  }

  get domain() {
    return getDomainFromJid(this.jid);
  }

  get isOpen() {
    return this.phase === 'open';
  }

  get isEnded() {
    return this.phase === 'ended';
  }

  /** Attaching always succeeds: only an answer proves that the server knows the session. */
  get isStanding() {
    return this.isOpen && this.hasHeard;
  }

  /** How long the server may still be silent before it counts as gone. */
  get patienceLeft() {
    return this.isOpen ? this.connection.patienceLeft : 0;
  }

  attach({ user_id, session_id, request_id }: DiscussionSession) {
    const rid = Number(request_id);
    this.connection.attach(user_id, session_id, rid, this.onStatus, WAIT_SECONDS, HOLD, WINDOW);
  }

  logIn(jid: string, password: string) {
    this.connection.connect(jid, password, this.onStatus);
  }

  /** Says goodbye after what was sent before. It always ends, and without a condition. */
  close(reason: string) {
    if (this.phase === 'opening') this.end();
    if (!this.isOpen) return;
    this.phase = 'closing';
    this.goodbyeTimer = setTimeout(() => this.end(), GOODBYE_PATIENCE_MS);
    this.connection.disconnectWhenSent(reason);
  }

  /** Nobody hears of this stream any more. */
  silence() {
    this.listener = undefined;
  }

  /** Ends it without a word to anybody; a goodbye that is under way is finished. */
  abandon() {
    this.silence();
    if (this.phase !== 'closing') this.end();
  }

  end(condition?: string) {
    if (this.isEnded) return;
    this.phase = 'ended';
    clearTimeout(this.goodbyeTimer);
    this.connection.drop();
    for (const { onEnd } of this.waiters.values()) onEnd?.();
    this.waiters.clear();
    this.listener?.onStatus(ConnectionStatus.DISCONNECTED, condition);
  }

  newId(kind: string) {
    return this.connection.getUniqueId(kind);
  }

  send(stanza: Element) {
    if (!this.isOpen) return;
    this.connection.send(stanza);
    if (this.isFlushDue) return;
    // What one piece of work sends travels together, and doesn't wait for the transport's clock.
    this.isFlushDue = true;
    Promise.resolve().then(() => {
      this.isFlushDue = false;
      if (this.isOpen) this.connection.flush();
    });
  }

  /** Waits for the answer, a refusal too, as long as the session lasts. Returns the stanza's id. */
  request(kind: string, stanza: Element, onAnswer?: Waiter['onAnswer'], onEnd?: Waiter['onEnd']) {
    const id = attribute(stanza, 'id') || this.newId(kind);
    if (!this.isOpen) return id;
    stanza.setAttribute('id', id);
    this.logger.debug(`request → ${kind}`, `🆔 ${id}`);
    const to = attribute(stanza, 'to') || this.bareJid;
    if (onAnswer) this.waiters.set(id, { name: stanza.nodeName, to, onAnswer, onEnd });
    this.send(stanza);
    return id;
  }

  /** Gives the answer, a refusal too; fails when the time or the session runs out before it. */
  ask(kind: string, stanza: Element, patience = currentPatience()): Promise<Element> {
    if (!this.isOpen) return Promise.reject(notConnected());
    let timer: ReturnType<typeof setTimeout>;
    return new Promise<Element>((resolve, reject) => {
      const askedAt = awakeTime();
      // One that comes too late still tells how slow the network is.
      const take = (answer: Element) => {
        noteWait(askedAt);
        resolve(answer);
      };
      this.request(kind, stanza, take, () => reject(notConnected()));
      timer = setTimeout(() => reject(new Error(`No answer to ${kind}`)), patience);
    }).finally(() => clearTimeout(timer));
  }

  private readonly onStatus = (status: number, condition: string | null) => {
    if (this.phase === 'closing') {
      if (status === ConnectionStatus.DISCONNECTED) this.end();
      return;
    }
    switch (status) {
      case ConnectionStatus.DISCONNECTED:
        return this.end(condition ?? undefined);
      case ConnectionStatus.CONNECTED:
      case ConnectionStatus.ATTACHED:
        this.phase = 'open';
        this.connection.addHandler(this.onStanza, null, null, null);
        break;
      case ConnectionStatus.CONNFAIL:
      case ConnectionStatus.CONNTIMEOUT:
        this.hasHeard = false;
    }
    this.listener?.onStatus(status, condition ?? undefined);
  };

  /** strophe.js keeps a handler as long as it returns true and doesn't throw. */
  private readonly onStanza = (stanza: Element) => {
    if (!this.isOpen) return true;
    this.hasHeard = true;
    try {
      const waiter = this.takeWaiter(stanza);
      // A room's answer to an entry is also news about who is in it.
      const isNews = !waiter || (waiter.name === 'presence' && !isError(stanza));
      if (isNews) this.listener?.onStanza(stanza);
      waiter?.onAnswer(stanza);
    } catch (failure) {
      this.logger.error('handler ↩', failure);
    }
    return true;
  };

  /** Only whoever was asked can answer, or the user's own server in their place. */
  private takeWaiter(stanza: Element): Waiter | undefined {
    const id = attribute(stanza, 'id');
    const waiter = this.waiters.get(id);
    if (waiter?.name !== stanza.nodeName) return undefined;
    if (['get', 'set'].includes(attribute(stanza, 'type'))) return undefined;
    const from = attribute(stanza, 'from');
    if (from && from !== this.domain && !isSameBareJid(from, waiter.to)) return undefined;
    this.logger.debug('result handler ↩', `🆔 ${id}`);
    this.waiters.delete(id);
    return waiter;
  }
}
