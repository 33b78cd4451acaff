import { type Request, Strophe } from 'strophe.js';
import { ConnectionStatus, UNANSWERED } from '../constants';
import { provideDom } from './dom';
import { currentPatience, noteWait } from './patience';

type Bosh = InstanceType<typeof Strophe.Bosh>;

const UNREADABLE = 'bad-format';
/** How long a request is given to reach the server before the next one sets out. */
const HEAD_START_MS = 80;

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
  /** The request whose answer is due. */
  private due?: { rid: number; since: number; timer: ReturnType<typeof setTimeout> };

  constructor(url: string) {
    // The other ways to log in need a browser's cryptography.
    super(url, { mechanisms: [Strophe.SASLPlain] });
  }

  private get bosh() {
    return this._proto as Bosh;
  }

  /** Answers are read in the order of their requests; one that can't be read ends the session. */
  override _dataRecv(answered: Element | Request) {
    this.early = [...this.early, answered as Request].sort((a, b) => a.rid - b.rid);
    for (let next = this.early[0]; next; next = this.early[0]) {
      const { rid } = next;
      if (this.bosh._requests.some((open) => open.rid < rid)) return;
      this.early.shift();
      if (this.due?.rid === rid) this.endWatch();
      const body = readAnswer(next);
      if (body) {
        super._dataRecv({ getResponse: () => body } as Request);
      } else {
        this._changeConnectStatus(ConnectionStatus.CONNFAIL, UNREADABLE);
        this._doDisconnect(UNREADABLE);
      }
    }
  }

  /** The server holds one request only: once a later one has set out, its answer is due. */
  override _onIdle() {
    super._onIdle();
    const [oldest] = this.bosh._requests;
    if (!this.connected || this.due || !oldest || oldest.rid + 1 === this.bosh.rid) return;
    this.watch(oldest.rid, Date.now());
  }

  /** Without it all later answers would wait, and soon the server can't repeat it: the session ends. */
  private watch(rid: number, since: number, received = 0) {
    const check = () => {
      const { length } = this.bosh._requests[0]?.xhr.responseText ?? '';
      if (length > received) return this.watch(rid, since, length);
      this.endWatch();
      this._doDisconnect(UNANSWERED);
    };
    this.due = { rid, since, timer: setTimeout(check, currentPatience()) };
  }

  private endWatch() {
    if (this.due) noteWait(Date.now() - this.due.since);
    clearTimeout(this.due?.timer);
    this.due = undefined;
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
    clearTimeout(this.due?.timer);
    this.bosh._abortAllRequests();
    this._doDisconnect();
  }
}
