import type { ClientCache, PublicVCard } from './cache';
import type { Logger } from './logger';
import type { ClientCallbacks, ClientOptions, DiscussionMessage } from './types';
import { getDomainFromJid, getNodeFromJid, isSameBareJid } from './xmpp/jid';
import { StanzaError } from './xmpp/stanzaError';
import { Stream, type StreamListener } from './xmpp/stream';

/** What a client keeps from one session to the next. Features are only ever switched on. */
export type ClientState = {
  options: ClientOptions;
  logger: Logger;
  cache: ClientCache;
  features: { mucSub: { enabled: boolean }; bookmarks: { enabled: boolean } };
  upload: { maxFileSize?: number };
};

type ArchiveQuery = { room: string; first?: DiscussionMessage; last?: DiscussionMessage };

const NOBODY: ClientCallbacks = {};

/** What every request and handler works with: the stream, the client's state and its own. */
export class Session extends Stream {
  readonly options: ClientOptions;
  readonly cache: ClientCache;
  readonly features: ClientState['features'];
  readonly upload: ClientState['upload'];

  /** The discussions whose rooms it is in, or has asked to enter. */
  readonly entered = new Set<string>();
  /** By discussion, the nickname that its room has given the user. */
  readonly nicknames = new Map<string, string>();
  /** By address in a room, the id of the person who is there. */
  readonly occupants = new Map<string, string>();
  readonly archiveQueries = new Map<string, ArchiveQuery>();
  readonly vCardRequests = new Map<string, Promise<PublicVCard | null>>();
  readonly askedForPresence = new Set<string>();

  constructor({ options, logger, cache, features, upload }: ClientState, listener: StreamListener) {
    super(options.boshUrl, logger, listener);
    this.options = options;
    this.cache = cache;
    this.features = features;
    this.upload = upload;
  }

  /** Work that outlives its session reports to nobody. */
  get callbacks() {
    return this.isOpen ? this.options.callbacks : NOBODY;
  }

  get me() {
    return this.options.me;
  }

  get services() {
    return this.options.serviceDomains;
  }

  get userId() {
    return getNodeFromJid(this.jid);
  }

  isMeJid(jid: string) {
    return isSameBareJid(jid, this.jid);
  }

  /** A room, or somebody in one. */
  isRoomJid(jid: string) {
    return getDomainFromJid(jid) === this.services.muc && getNodeFromJid(jid) !== '';
  }

  getRoomJID(discussionId: string) {
    return `${discussionId}@${this.services.muc}`;
  }

  handleStanzaError(stanza: Element) {
    const error = StanzaError.of(stanza);
    if (error) this.callbacks.onHandleStanzaError?.(error);
  }

  /** For work that nobody waits for: its failure goes to the log. */
  run(label: string, work: Promise<unknown>) {
    work.catch((failure) => this.logger.warn(label, failure));
  }
}
