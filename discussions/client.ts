import { randomUUID } from 'expo-crypto';
import { addBookmark, removeBookmark, retrieveBookmarks } from './account/favorites';
import { disablePushNotifications } from './account/push';
import { ApiClient } from './apiClient';
import { ClientCache } from './cache';
import { handleStatus } from './connectionStatus';
import { createLogger } from './logger';
import { fetchArchivedMessages } from './messages/archive';
import { publishLatestReadMessage, retrieveLatestReadMessage } from './messages/latestRead';
import { sendFile, sendMessage } from './messages/live';
import { getUploadSlot } from './messages/upload';
import { destroyRoom, getOwnerJids, setRoomName } from './rooms/administration';
import { startRoom } from './rooms/creation';
import { exitRoom } from './rooms/entry';
import {
  ALL_POST_ACTIONS,
  discoverMucRooms,
  discoverMucRoomsAsync,
  enterUnlistedRoom,
} from './rooms/listing';
import { joinRoom, leavePermanently } from './rooms/membership';
import {
  buildRoomName,
  buildRoomNick,
  generateOneToOneRoomId,
  isOneToOneRoomId,
  markRoomNameAsEdited,
} from './rooms/names';
import { getOccupants, getOccupantsAsync, getRoomInfo } from './rooms/occupants';
import { routeStanza } from './routing';
import { type ClientState, Session } from './session';
import type {
  ArchiveQueryOptions,
  ClientActions,
  ClientOptions,
  ClientUser,
  Discussion,
  DiscussionGuest,
  FileToUpload,
  LatestReadMessage,
  MessageMetadata,
  RoomPostActions,
} from './types';
import { getNodeFromJid } from './xmpp/jid';
import { notConnected } from './xmpp/stream';

/** With fewer people a discussion is neither renamed nor left, only destroyed. */
const SMALLEST_GROUP = 3;

/**
 * One user's discussions. A method returns at once, and what comes of it reaches the host through
 * its callbacks. Without an open session nothing is sent, and what returns a promise fails.
 */
export class Client {
  private readonly state: ClientState;
  private readonly http?: ClientActions;
  private session?: Session;
  /** Counts starts and ends, so that a start which was overtaken while it waited gives up. */
  private turn = 0;

  static create(options: ClientOptions) {
    return new Client(options);
  }

  private constructor(options: ClientOptions) {
    const { api, log, me } = options;
    const logger = createLogger(log?.level, log?.color);
    const cache = ClientCache.create(logger);
    if (me.avatar) cache.setAvatar(me.avatar);
    const features = { mucSub: { enabled: false }, bookmarks: { enabled: false } };
    this.state = { options, logger, cache, features, upload: {} };
    this.http = api ? ApiClient.create(api.domain, api.accessToken, api.headers) : options.actions;
    logger.info('client', 'initializing...');
  }

  get cache() {
    return this.state.cache;
  }

  get upload() {
    return this.state.upload;
  }

  /** In milliseconds: how long the server may still be silent before it counts as gone. */
  get patienceLeft() {
    return this.session?.patienceLeft ?? 0;
  }

  /** Forgets the session without a word to the server or the host. */
  resetConnection() {
    this.state.logger.info('client', 'resetting connection...');
    this.turn += 1;
    this.session?.abandon();
    this.session = undefined;
  }

  async connectWithCredentials(jid: string, password: string) {
    this.resetConnection();
    this.newSession().logIn(jid, password);
  }

  /** Has the platform open a session and attaches to it; one that stands is left alone. */
  async connectWithSession() {
    if (this.session?.isStanding) return;
    if (!this.http) throw new Error('No API client or actions defined to start session');
    const { logger, options } = this.state;
    this.resetConnection();
    const { turn } = this;
    logger.info('client', 'creating session...');
    const bound = await this.http.startSession(options.resource.id, options.resource.type);
    if (turn !== this.turn) return;
    if (!bound?.session_id || !bound.user_id) {
      throw new Error('No session available for starting connection');
    }
    options.callbacks.onSessionStart?.(getNodeFromJid(bound.user_id));
    if (turn !== this.turn) return;
    logger.info('client', 'attaching to session...', bound.user_id);
    this.newSession().attach(bound);
  }

  /** Ends in `onConnectionStatus_DisconnectedGracefully`. */
  disconnect(reason = 'disconnect') {
    this.state.logger.info('client', 'disconnecting...');
    this.turn += 1;
    if (this.session?.isEnded === false) this.session.close(reason);
    else this.state.options.callbacks.onConnectionStatus_DisconnectedGracefully?.();
  }

  /** Disconnects, and the host hears nothing more: not of that either. */
  destroy() {
    this.session?.silence();
    this.session?.close('destroy');
    this.resetConnection();
  }

  /** The user's other devices keep theirs. */
  disablePushOnThisDevice() {
    const { pushServerComponentJID: service, pushToken } = this.state.options.mobileOptions ?? {};
    if (!service || !pushToken) return;
    this.act('disablePushOnThisDevice', (session) =>
      disablePushNotifications(session, service, pushToken),
    );
  }

  /** Discovery runs by itself with every session. */
  getFeatureInfos() {}

  /** Gives the id back if the discussion exists. */
  getDiscussionInfoAsync(discussionId: string): Promise<string> {
    return this.ask('getDiscussionInfoAsync', (session) =>
      getRoomInfo(session, session.getRoomJID(discussionId)),
    );
  }

  /**
   * Returns its id. With one guest it is their one-to-one discussion, whatever else is given. A
   * connection that breaks may cut its beginning off: called again with the same id, this finishes
   * it. It is whole once it has a name.
   */
  createNewDiscussion(guests: DiscussionGuest[], name?: string, discussionId?: string) {
    const [first, second] = guests;
    if (!first) {
      throw new Error('action 🟩 createNewDiscussion — At least one participant is required');
    }
    if (!second) return this.startOneToOneDiscussion(first);
    return this.act('createNewDiscussion', (session) => {
      const id = discussionId || randomUUID();
      startRoom(session, id, name ?? buildRoomName(session.options, guests), guests);
      return id;
    });
  }

  joinDiscussion(discussionId: string, limit?: number) {
    this.inRoom('joinDiscussion', discussionId, (session, room) => joinRoom(session, room, limit));
  }

  /** Enters its room, unless this session has done so. Reports that it was left if the room says so. */
  async enterDiscussion(discussionId: string) {
    await this.act('enterDiscussion', (session) => enterUnlistedRoom(session, discussionId));
  }

  /** Returns its id. */
  startOneToOneDiscussion(guest: DiscussionGuest) {
    return this.act('startOneToOneDiscussion', (session) => {
      const id = generateOneToOneRoomId(session.userId, guest.id);
      startRoom(session, id, buildRoomName(session.options, [guest]), [guest]);
      return id;
    });
  }

  /** The platform's discussions keep the people they began with: nothing is sent. */
  addParticipants(discussionId: string, _guests: DiscussionGuest[]) {
    if (!isOneToOneRoomId(discussionId)) return;
    this.state.logger.warn(
      'action 🟩 addParticipants',
      `Discussion ${discussionId} is a one-to-one discussion, cannot add more participants`,
    );
  }

  destroyDiscussion(discussionId: string) {
    this.inRoom('destroyDiscussion', discussionId, destroyRoom);
  }

  /** Steps out of the room and stays its member. */
  leaveDiscussion(discussionId: string) {
    this.inRoom('leaveDiscussion', discussionId, exitRoom);
  }

  leaveDiscussionPermanently(discussionId: string) {
    const action = 'leaveDiscussionPermanently';
    this.inGroup(action, discussionId, 'leave permanently only destroy it', leavePermanently);
  }

  sendMessage(discussionId: string, text: string, metadata?: MessageMetadata) {
    this.inRoom('sendMessage', discussionId, (session, room) =>
      sendMessage(session, room, text, metadata),
    );
  }

  sendFile(discussionId: string, url: string, metadata?: MessageMetadata) {
    this.inRoom('sendFile', discussionId, (session, room) =>
      sendFile(session, room, url, metadata),
    );
  }

  /** Returns the id under which the page, its end or its refusal is reported. */
  getMessages(discussionId: string, options: ArchiveQueryOptions = {}) {
    return this.inRoom('getMessages', discussionId, (session, room) =>
      fetchArchivedMessages(session, room, options),
    );
  }

  setDiscussionName(discussionId: string, name: string) {
    if (!name.trim()) return;
    this.inGroup('setDiscussionName', discussionId, 'set name', (session, room) =>
      setRoomName(session, room, markRoomNameAsEdited(name)),
    );
  }

  getDiscussions(postActions: boolean | RoomPostActions = false) {
    const actions = postActions === true ? ALL_POST_ACTIONS : postActions || {};
    this.act('getDiscussions', (session) => discoverMucRooms(session, actions));
  }

  getDiscussionParticipants(discussionId: string) {
    this.inRoom('getDiscussionParticipants', discussionId, getOccupants);
  }

  getDiscussionOccupants(discussionId: string): Promise<{ jid: string }[]> {
    return this.ask('getDiscussionOccupants', (session) =>
      getOccupantsAsync(session, session.getRoomJID(discussionId)),
    );
  }

  getDiscussionsAsync(): Promise<Discussion[]> {
    return this.ask('getDiscussionsAsync', discoverMucRoomsAsync);
  }

  getDiscussionNickname(user: ClientUser = this.state.options.me) {
    return buildRoomNick(user);
  }

  /** Gives the address from which the file can be fetched. */
  async uploadFile(file: FileToUpload): Promise<string> {
    const { maxFileSize } = this.upload;
    if (maxFileSize === undefined) throw new Error('HTTP upload not configured');
    if (file.size >= maxFileSize) {
      throw new Error(`File size exceeds limit of ${maxFileSize} bytes`);
    }
    if (!this.http) throw new Error('No API client or actions defined for file upload');
    const { put, get } = await this.ask('uploadFile', (session) => getUploadSlot(session, file));
    await this.http.uploadFile(file.data, put.url, put.headers);
    return get.url;
  }

  publishLatestReadMessageEvent(marker: LatestReadMessage) {
    this.act('publishLatestReadMessageEvent', (session) =>
      publishLatestReadMessage(session, marker),
    );
  }

  retrieveLatestReadMessage(discussionId: string) {
    this.act('retrieveLatestReadMessage', (session) =>
      retrieveLatestReadMessage(session, discussionId),
    );
  }

  getFavorites() {
    if (this.hasFavorites('getFavorites')) this.act('getFavorites', retrieveBookmarks);
  }

  addToFavorites(discussionId: string, name: string) {
    const action = 'addToFavorites';
    if (!this.hasFavorites(action)) return;
    this.inRoom(action, discussionId, (session, room) => addBookmark(session, room, name));
  }

  removeFromFavorites(discussionId: string) {
    const action = 'removeFromFavorites';
    if (this.hasFavorites(action)) this.inRoom(action, discussionId, removeBookmark);
  }

  private newSession() {
    const session: Session = new Session(this.state, {
      onStatus: (status, condition) => handleStatus(session, status, condition),
      onStanza: (stanza) => routeStanza(session, stanza),
    });
    this.session = session;
    return session;
  }

  private act<Result>(action: string, work: (session: Session) => Result): Result | null {
    if (!this.session?.isOpen) {
      this.state.logger.warn(`action 🟨 ${action}`, 'Not connected');
      return null;
    }
    this.state.logger.debug(`action 🟩 ${action}`);
    return work(this.session);
  }

  private inRoom<Result>(
    action: string,
    discussionId: string,
    work: (session: Session, room: string) => Result,
  ) {
    return this.act(action, (session) => work(session, session.getRoomJID(discussionId)));
  }

  private ask<Result>(action: string, work: (session: Session) => Promise<Result>) {
    return this.act(action, work) ?? Promise.reject(notConnected());
  }

  /** A guest's cache lacks those who haven't connected since their invitation: then the room is asked. */
  private inGroup(
    action: string,
    discussionId: string,
    refused: string,
    work: (session: Session, room: string) => void,
  ) {
    const workIfGroup = async (session: Session, room: string) => {
      const isGroup =
        this.cache.getParticipants(discussionId).length >= SMALLEST_GROUP ||
        (!isOneToOneRoomId(discussionId) &&
          (await getOwnerJids(session, room)).length >= SMALLEST_GROUP);
      if (isGroup) return work(session, room);
      session.logger.warn(
        `action 🟩 ${action}`,
        `Discussion ${discussionId} has less than ${SMALLEST_GROUP} participants, cannot ${refused}`,
      );
    };
    this.inRoom(action, discussionId, (session, room) =>
      session.run(action, workIfGroup(session, room)),
    );
  }

  private hasFavorites(action: string) {
    const { features, logger } = this.state;
    const { enabled } = features.bookmarks;
    if (!enabled) logger.warn(`action 🟨 ${action}`, 'PEP Native Bookmarks not supported');
    return enabled;
  }
}
