/*
 * Keeps chat sessions alive across separate HTTP requests, in memory. A body without a `sid` opens
 * a session; a later one finds its session in `sessions` and is handled there in the order of its
 * `rid`. Its stanzas first log the user in, then bind a device, and after that go to
 * `handleStanza`. What the session has to say collects in `outgoing` and leaves as the answer to
 * the one request that is held.
 */
import { randomUUID } from 'node:crypto';
import { PASSWORD } from '../accounts.ts';
import { type Device, DOMAIN } from './model.ts';
import { disconnect, handleStanza } from './stanzas.ts';
import { chat } from './state.ts';
import {
  attribute,
  children,
  type Element,
  PROTOCOL,
  parse,
  textOf,
  type Xml,
  xml,
} from './xml.ts';

export const HTTPBIND = `${PROTOCOL}/httpbind`;
export const SASL = 'urn:ietf:params:xml:ns:xmpp-sasl';
export const BIND = 'urn:ietf:params:xml:ns:xmpp-bind';

/**
 * Both times are told to the client when a session opens, and the session's own timer runs by
 * them.
 */
const WAIT_SECONDS = 60;
const INACTIVITY_SECONDS = 60;
/** How many requests may be open; as many answers are kept, for a client that lost them. */
const WINDOW = 2;

/**
 * `answer` settles the promise that the HTTP side waits for, so just its first call counts.
 */
type Request = { body: Element; answer: (text: string) => void };

const wrap = (content?: Xml | Xml[], attributes?: Xml) =>
  xml`<body xmlns="${HTTPBIND}" xmlns:stream="http://etherx.jabber.org/streams"${attributes}>${content}</body>`
    .text;

const terminate = (condition?: string, content?: Xml) =>
  wrap(content, xml` type="terminate"${condition && xml` condition="${condition}"`}`);

const CONFLICT = terminate(
  'remote-stream-error',
  xml`<stream:error><conflict xmlns="urn:ietf:params:xml:ns:xmpp-streams"/></stream:error>`,
);

/** Stanzas are written without their namespace; inside a body they need it. */
const forClient = ({ text }: Xml) => ({
  text: text.replace(/^<(iq|message|presence)(?! xmlns=)/, '<$1 xmlns="jabber:client"'),
});

/**
 * An ended session stays here for a while, so that a late request still gets its last words.
 */
const sessions = new Map<string, Session>();

/** XMPP over HTTP: a request is held until there is something to say, or the next one comes. */
class Session {
  readonly sid = randomUUID();
  device?: Device;
  private user?: string;
  /**
   * The lowest `rid` not handled yet.
   */
  private nextRid: number;
  private readonly origin: string;
  /**
   * Requests that have arrived but can't be handled before a lower `rid` comes in.
   */
  private readonly early = new Map<number, Request>();
  /**
   * By `rid`: a repeated request gets the same promise, and its stanzas aren't handled twice.
   */
  private readonly answers = new Map<number, Promise<string>>();
  private readonly outgoing: Xml[] = [];
  private held?: Request;
  /**
   * One timer with three uses: it ends the wait of a held request, ends a silent session, and at
   * last removes an ended one.
   */
  private timer?: NodeJS.Timeout;
  /** Once it has ended, for a client that had no request open then. */
  private lastWords?: string;

  /**
   * The opening request counts as handled: after `rid` 100 the session expects 101. Nothing is
   * held yet, so `release` just starts the inactivity timer.
   */
  constructor(rid: number, origin: string) {
    this.nextRid = rid + 1;
    this.origin = origin;
    sessions.set(this.sid, this);
    this.release();
  }

  receive(body: Element): Promise<string> {
    if (this.lastWords) return Promise.resolve(this.lastWords);
    const rid = Number(attribute(body, 'rid'));
    const known = this.answers.get(rid);
    if (known) return known;
    // Written as a negation so that NaN is refused too. With 101 expected, 101 to 103 are
    // accepted.
    if (!(rid >= this.nextRid && rid <= this.nextRid + WINDOW)) {
      this.end();
      return Promise.resolve(terminate('item-not-found'));
    }
    const answered = new Promise<string>((answer) => this.early.set(rid, { body, answer }));
    this.answers.set(rid, answered);
    // If 102 comes before 101, it stays in `early`; the arrival of 101 then handles both. When
    // handling ends the session, `early` is emptied and the loop stops.
    for (let next = this.early.get(this.nextRid); next; next = this.early.get(this.nextRid)) {
      this.early.delete(this.nextRid);
      // Handling 105 forgets 102, which leaves 105 itself and the two answers before it.
      this.answers.delete(this.nextRid - WINDOW - 1);
      this.nextRid += 1;
      this.handle(next);
    }
    return answered;
  }

  /**
   * Open requests get the last words at once, later ones get them from `receive`. A second call
   * changes nothing, so the first reason stands.
   */
  end(lastWords = terminate('item-not-found')) {
    if (this.lastWords) return;
    this.lastWords = lastWords;
    this.restartTimer(INACTIVITY_SECONDS, () => sessions.delete(this.sid));
    for (const request of [this.held, ...this.early.values()]) request?.answer(lastWords);
    this.held = undefined;
    this.early.clear();
    if (this.device) disconnect(this.device);
  }

  private handle(request: Request) {
    const { body } = request;
    // The new request frees the older one, which is answered even if there is nothing to say.
    this.release();
    this.held = request;
    this.restartTimer(WAIT_SECONDS, () => this.release());
    // `send` plans a release just for the first stanza in an empty queue, so stanzas left from a
    // time without a held request need this one.
    if (this.outgoing.length > 0) this.releaseSoon();
    if (body.hasAttribute('xmpp:restart')) {
      this.send(xml`<stream:features><bind xmlns="${BIND}"/></stream:features>`);
    }
    for (const stanza of children(body)) {
      if (this.device) handleStanza(this.device, stanza);
      else if (this.user) this.bind(this.user, stanza);
      else this.authenticate(stanza);
    }
    if (attribute(body, 'type') === 'terminate') this.end(terminate());
  }

  private authenticate(auth: Element) {
    // The decoded text is "\0name\0password", so the part before the first zero character is empty
    // and skipped.
    const [, name, password] = String(Buffer.from(auth.textContent ?? '', 'base64')).split('\0');
    if (password !== PASSWORD) {
      return this.send(xml`<failure xmlns="${SASL}"><not-authorized/></failure>`);
    }
    this.user = `${name}@${DOMAIN}`;
    this.send(xml`<success xmlns="${SASL}"/>`);
  }

  private bind(user: string, request: Element) {
    const jid = `${user}/${textOf(request, 'resource') || randomUUID()}`;
    // An older session with the same address ends before this device is registered. This session
    // has no device yet, so it can't match itself.
    for (const other of sessions.values()) if (other.device?.jid === jid) other.end(CONFLICT);
    this.device = { jid, user, origin: this.origin, send: (stanza) => this.send(stanza) };
    chat.devices.add(this.device);
    const bound = xml`<bind xmlns="${BIND}"><jid>${jid}</jid></bind>`;
    this.send(xml`<iq type="result" id="${attribute(request, 'id')}">${bound}</iq>`);
  }

  private send(stanza: Xml) {
    if (this.outgoing.push(forClient(stanza)) === 1) this.releaseSoon();
  }

  /** What one piece of work has to say travels together. */
  private releaseSoon() {
    // Runs once the current synchronous work is done, and checks again because the request may
    // have been answered by then.
    queueMicrotask(() => this.held && this.outgoing.length > 0 && this.release());
  }

  release() {
    // Without a held request the whole call is skipped, `splice` included, so the stanzas stay
    // queued for the next one.
    this.held?.answer(wrap(this.outgoing.splice(0)));
    this.held = undefined;
    this.restartTimer(INACTIVITY_SECONDS, () => this.end());
  }

  private restartTimer(seconds: number, work: () => void) {
    clearTimeout(this.timer);
    this.timer = setTimeout(work, seconds * 1000);
  }
}

/** One request of a client that reaches the platform at `origin`. */
export async function answerBosh(text: string, origin: string): Promise<string> {
  const body = parse(text);
  if (body.hasAttribute('sid')) {
    return sessions.get(attribute(body, 'sid'))?.receive(body) ?? terminate('item-not-found');
  }
  const { sid } = new Session(Number(attribute(body, 'rid')), origin);
  return wrap(
    xml`<stream:features><mechanisms xmlns="${SASL}"><mechanism>PLAIN</mechanism></mechanisms></stream:features>`,
    xml` sid="${sid}" wait="${WAIT_SECONDS}" hold="1" requests="${WINDOW}" inactivity="${INACTIVITY_SECONDS}"`,
  );
}

/** That person's, or everybody's. */
export function endChatSessions(user?: string) {
  // A session that hasn't bound a device matches no person, so it ends only when everybody's do.
  for (const session of sessions.values()) {
    if (!user || session.device?.user === user) session.end();
  }
}

/** As if every held request had waited its time. */
export function endChatWaits() {
  for (const session of sessions.values()) if (session.device) session.release();
}
