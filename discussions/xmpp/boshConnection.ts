import { type Request, Strophe } from 'strophe.js';
import { ConnectionStatus, UNANSWERED } from '../constants';
import { provideDom } from './dom';
import { awakeTime, currentPatience, noteWait, USUAL_MS } from './patience';

type Bosh = InstanceType<typeof Strophe.Bosh>;

const UNREADABLE = 'bad-format';
/** How long a request is given to reach the server before the next one sets out. */
const HEAD_START_MS = 80;
/** The server may hold a request for a minute, and an answer that was lost wouldn't be missed before. */
const LONGEST_HOLD_SECONDS = 25;

Strophe.setLogLevel(Strophe.LogLevel.FATAL);
// It would break off a slow answer that a later one has overtaken, and ask a server that has forgotten it.
Strophe.Bosh.setSecondaryTimeoutMultiplier(Number.POSITIVE_INFINITY);
provideDom();

// A repeated request waits its turn and is then sent even if it was given up meanwhile: late in a
// browser, and on a phone with an exception that nobody can catch.
const { _newXHR } = Strophe.Request.prototype;
Strophe.Request.prototype._newXHR = function newXHR() {
  const xhr = _newXHR.call(this);
  const send = xhr.send.bind(xhr);
  xhr.send = (body) => {
    if (!this.abort) send(body);
  };
  return xhr;
};

function readAnswer(request: Request): Element | undefined {
  try {
    const body = request.getResponse();
    return body?.nodeName === 'body' ? body : undefined;
  } catch {
    return undefined;
  }
}

/** The connection of strophe.js with what it lacks on bad networks. Only this file knows its insides. */
export class BoshConnection extends Strophe.Connection {
  /** Answers that have overtaken an earlier one. */
  private early: Request[] = [];
  /** The oldest open request: since when its answer is due, and what has come of it until when. */
  private awaited = { rid: 0, dueSince: 0, received: 0, heardAt: 0 };
  /** When the server last had something to say, and the longest silence before it did. */
  private heardAt = awakeTime();
  private longestSilence = 0;

  constructor(url: string) {
    // The other ways to log in need a browser's cryptography.
    super(url, { mechanisms: [Strophe.SASLPlain] });
  }

  private get bosh() {
    return this._proto as Bosh;
  }

  /**
   * In milliseconds: how long the server may still be silent. It may take twice as long as it has
   * before. What other sessions have learned doesn't count, since they may have lost answers.
   */
  get patienceLeft() {
    const patience = Math.max(USUAL_MS, 2 * this.longestSilence);
    return Math.max(0, patience - (awakeTime() - this.heardAt));
  }

  private hear() {
    const now = awakeTime();
    this.longestSilence = Math.max(this.longestSilence, now - this.heardAt);
    this.heardAt = now;
  }

  /** Answers are read in the order of their requests; one that can't be read ends the session. */
  override _dataRecv(answered: Element | Request) {
    this.early = [...this.early, answered as Request].sort((a, b) => a.rid - b.rid);
    for (let next = this.early[0]; next; next = this.early[0]) {
      const { rid } = next;
      if (this.bosh._requests.some((open) => open.rid < rid)) return;
      this.early.shift();
      if (this.awaited.rid === rid) noteWait(this.awaited.dueSince);
      const body = readAnswer(next);
      if (body?.firstChild) this.hear();
      if (body) {
        super._dataRecv({ getResponse: () => body } as Request);
      } else {
        this._changeConnectStatus(ConnectionStatus.CONNFAIL, UNREADABLE);
        this._doDisconnect(UNREADABLE);
      }
    }
  }

  override _onIdle() {
    if (this.isHeldForLong()) this._data.push(null as never);
    super._onIdle();
    if (this.connected) this.watch();
  }

  /** An empty request then makes the server answer the one that it holds. */
  private isHeldForLong() {
    if (!this.connected || this.disconnecting || this._data.length > 0) return false;
    const [held, next] = this.bosh._requests;
    return !!held && !next && held.age() > LONGEST_HOLD_SECONDS;
  }

  /** Without an answer that is due all later ones would wait, and soon the server can't repeat it: the session ends. */
  private watch() {
    const [oldest] = this.bosh._requests;
    if (!oldest) return;
    const now = awakeTime();
    const { rid } = oldest;
    if (rid !== this.awaited.rid) this.awaited = { rid, dueSince: now, received: 0, heardAt: now };
    const { awaited } = this;
    const { length } = oldest.xhr.responseText ?? '';
    if (length > awaited.received) {
      awaited.heardAt = now;
      this.hear();
    }
    awaited.received = length;
    if (rid + 1 === this.bosh.rid) {
      // The server holds one request only: until a later one has set out, nothing is due.
      awaited.dueSince = now;
      awaited.heardAt = now;
    } else if (now - awaited.heardAt >= currentPatience()) {
      noteWait(awaited.dueSince);
      this._doDisconnect(UNANSWERED);
    }
  }

  /**
   * ejabberd leaves a request that has overtaken the one before it unread, as long as it has no
   * answer for that one. So close behind another, stanzas wait for the connection's own next turn.
   */
  override flush() {
    const isJustSent = ({ date }: Request) => Date.now() - Number(date) < HEAD_START_MS;
    if (!this.bosh._requests.some(isJustSent)) super.flush();
  }

  /** `disconnect` alone would overtake the stanzas that still wait for a request. */
  disconnectWhenSent(reason: string) {
    const isWaiting = () => {
      if (this._data.length > 0) return true;
      this.disconnect(reason);
      return false;
    };
    super.flush();
    if (isWaiting()) this.addTimedHandler(0, isWaiting);
  }

  /** Stops at once. `reset` would leave the open request running, and report its answer. */
  drop() {
    this.connect_callback = null;
    this.early = [];
    this.bosh._abortAllRequests();
    this._doDisconnect();
  }
}
