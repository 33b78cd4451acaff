import type { Affiliation, DiscussionRight, LogLevel, Role } from './constants';
import type { StanzaError } from './xmpp/stanzaError';

export type AvatarData = { url: string; type?: string; hash?: string; data?: string };

export type ClientUser = {
  login: string;
  firstName?: string;
  lastName?: string;
  avatar?: AvatarData;
};

/** Somebody to start a discussion with. `id` is the person's external id on the platform. */
export type DiscussionGuest = ClientUser & { id: string; jid?: string };

export type Discussion = {
  id: string;
  /**
   * As this user is shown it; only `onCreateDiscussion` reports it with the user's own name. Empty
   * as long as the room has none.
   */
  name: string;
  rights: DiscussionRight[];
  password?: string;
};

export type Participant = {
  /** The person's external id on the platform. */
  id: string;
  discussionId: string;
  jid: string;
  nick: string;
  affiliation?: Affiliation;
  role?: Role;
  /** In the room, according to its latest presence. */
  active?: boolean;
  /** The same, as a guest list or an occupant list says it. */
  online?: boolean;
  avatar?: AvatarData;
};

export type ParticipantPresenceChange = {
  participant: Participant;
  type: 'available' | 'unavailable';
};

export type UserPresence = {
  externalId: string;
  resource: { id: string; type: 'unavailable' };
  online: boolean;
  /** In seconds; only together with a status text. */
  since?: number;
  status?: string;
};

export type DiscussionMessage = {
  /** `NO_MESSAGE_ID` when the room gave none. */
  id: string;
  discussionId: string;
  /** Where the room doesn't say who it was, `id` is absent (live) or empty (archive). */
  author: { id?: string; nickName: string };
  /** Like `attachedUrl`, with the five special characters of XML written as entities. */
  body: string;
  /** ISO 8601: the server's clock in the archive, this device's for a live message. */
  stamp: string;
  attachedUrl?: string;
  /** The `tempId` that its sender gave it. */
  temp: { id?: string };
};

export type MessageMetadata = Record<string, string>;

export type ArchiveQueryOptions = {
  /** The page ends before this message; without one it is the newest. */
  lastMessageId?: string;
  limit?: number;
  markAsRead?: boolean;
};

export type MessageResultMeta = {
  firstId?: string;
  lastId?: string;
  /** Nothing is older than this page. */
  complete: boolean;
};

export type LatestReadMessage = {
  id: string;
  discussionId: string;
  readBy?: string;
  readAt?: string;
};

export type Favorite = { id: string; name: string; bookmarked: true };

export type FileToUpload = { name: string; size: number; type: string; data: Uint8Array };

/** What follows a listing, for every room; `getBookmarks` once for all. */
export type RoomPostActions = {
  retrieveLatestReadMessage?: boolean;
  handleMucSubActions?: boolean;
  sendPresenceToRoom?: boolean;
  fetchLastMessage?: boolean;
  getBookmarks?: boolean;
};

/** Everything the client tells its host, in the order in which a session meets it. */
export type ClientCallbacks = {
  /** The platform has opened a session; nothing can be sent yet. */
  onSessionStart?: (userId: string) => void;
  onConnectionStatus_Connected?: () => void;
  onConnect?: () => void;
  /** The server has answered: from here on the host asks and sends. */
  onConnectionStatus_Attached?: () => void;
  /** The server has ended the session; `onConnectionStatus_Disconnected` follows. */
  onConnectionStatus_Failed?: (condition: string) => void;
  /** The network is gone; `onConnectionStatus_DisconnectedGracefully` follows. */
  onConnectionStatus_Timeout?: () => void;
  onConnectionStatus_Disconnected?: (condition: string) => void;
  onConnectionStatus_DisconnectedGracefully?: () => void;
  /** Always the whole list. */
  onGetDiscussions?: (discussions: Discussion[]) => void;
  onCreateDiscussion?: (discussion: Discussion) => void;
  onSetParticipants?: (participants: Participant[]) => void;
  onJoinDiscussion?: (discussionId: string) => void;
  /** The discussion existed already, and has been entered. */
  onStartOneToOneDiscussion?: (discussionId: string) => void;
  onSetDiscussionName?: (discussionId: string, name: string) => void;
  onDestroyDiscussion?: (discussionId: string) => void;
  onLeaveDiscussionPermanently?: (discussionId: string) => void;
  /** The same person is reported several times. */
  onAddParticipant?: (participant: Participant) => void;
  onRemoveParticipant?: (participant: Participant) => void;
  onParticipantPresenceChanged?: (change: ParticipantPresenceChange) => void;
  onUserPresenceChanged?: (presence: UserPresence) => void;
  onHandleGroupMessage?: (message: DiscussionMessage) => void;
  /** The messages of a page, newest first; `onMessageResultMeta` ends it. */
  onMessageResult?: (queryId: string, message: DiscussionMessage) => void;
  onMessageResultMeta?: (discussionId: string, queryId: string, meta: MessageResultMeta) => void;
  onLatestReadMessageUpdated?: (marker: LatestReadMessage) => void;
  onGetFavorites?: (favorites: Favorite[]) => void;
  onAddToFavorites?: (favorite: Favorite) => void;
  onRemoveFromFavorites?: (discussionId: string) => void;
  /** A refused entry, message, name or archive page. */
  onHandleStanzaError?: (error: StanzaError) => void;
};

export type DiscussionSession = { session_id: string; request_id: number; user_id: string };

/** What the library needs over HTTP. `ApiClient` is its own way to do it. */
export type ClientActions = {
  startSession: (resourceId: string, resourceType: string) => Promise<DiscussionSession>;
  uploadFile: (
    data: Uint8Array,
    putUrl: string,
    headers: Record<string, string>,
  ) => Promise<unknown>;
};

export type MobileOptions = {
  enablePushNotifications: boolean;
  pushServerComponentJID: string;
  pushToken: string;
  pushModuleName?: string;
};

export type ClientOptions = {
  me: ClientUser;
  api?: { domain: string; accessToken?: string; headers?: Record<string, string> };
  /** Used only without `api`. */
  actions?: ClientActions;
  /** Two sessions of one person with the same resource end each other. */
  resource: { type: string; id: string };
  mobileOptions?: MobileOptions;
  boshUrl: string;
  serviceDomains: { muc: string; pubsub: string; upload: string };
  /** Scheme and host of the platform's own namespaces; the same for all its clients. */
  protocolNamespaceOrigin: string;
  /** Joins the names of people to the name of a room; the same for all clients too. */
  roomNameSeparator: string;
  callbacks: ClientCallbacks;
  log?: { level?: LogLevel; color?: string };
};
