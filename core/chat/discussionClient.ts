import { Client } from '../../discussions/client';
import { LogLevel } from '../../discussions/constants';
import type {
  ClientCallbacks,
  DiscussionGuest,
  FileToUpload,
  LatestReadMessage,
  MessageMetadata,
  RoomPostActions,
} from '../../discussions/types';
import type { ResolvedConfig } from '../config/appConfig';
import { instanceId } from '../device/application';
import { utilLog } from '../device/logging';
import { fetchAvatarData } from './avatarData';

export type ClientSetup = {
  config: Pick<ResolvedConfig, 'app' | 'env'>;
  accessToken: string;
  fcmToken: string | null;
  /** The user's picture as the platform names it; empty without one. */
  publicAvatar?: string;
  firstName?: string;
  lastName?: string;
  login: string;
  callbacks: ClientCallbacks;
};

/** Called around the library's own call, and only while there is a client. */
export type ForwarderHooks = { pre?: (client: Client) => void; post?: (client: Client) => void };

const LABEL = 'discussion client';
const log = utilLog('util');

let client: Client | undefined;
/** Counts the ends, so that a start which was waiting meanwhile makes no client for a user who left. */
let ends = 0;

async function initClient(setup: ClientSetup) {
  if (client) return;
  const endsBefore = ends;
  const id = await instanceId();
  if (client || ends !== endsBefore) return;

  const { config, accessToken, fcmToken, publicAvatar, firstName, lastName, login } = setup;
  const { env, app } = config;
  const avatar = publicAvatar ? fetchAvatarData(publicAvatar, env.BASIC_URL) : undefined;
  client = Client.create({
    me: { avatar, firstName, lastName, login },
    api: { accessToken, domain: env.API_BASIC_URL },
    resource: { type: 'mobile', id },
    // To say "no push" would switch it off on the user's other phones too.
    mobileOptions: fcmToken
      ? {
          enablePushNotifications: true,
          pushServerComponentJID: env.XMPP_PUSH_DOMAIN,
          pushToken: fcmToken,
          pushModuleName: app.xmppPushModuleName,
        }
      : undefined,
    boshUrl: env.XMPP_BOSH_URL,
    serviceDomains: {
      muc: env.XMPP_MUC_DOMAIN,
      pubsub: env.XMPP_PUSUB_DOMAIN,
      upload: env.XMPP_UPLOAD_DOMAIN,
    },
    protocolNamespaceOrigin: env.XMPP_NAMESPACE_ORIGIN,
    roomNameSeparator: env.XMPP_ROOM_NAME_SEPARATOR,
    callbacks: setup.callbacks,
    log: { level: LogLevel.ERROR, color: 'saddlebrown' },
  });
  connect();
  log.info(LABEL, 'initClient', login, avatar?.url);
}

/** A start that fails calls no callback: the caller sees that nothing gets attached. */
function connect() {
  client?.connectWithSession().catch((failure) => log.warn(LABEL, 'connect', String(failure)));
}

function destroy() {
  ends += 1;
  client?.destroy();
  client = undefined;
}

function forward<Result>(hooks: ForwarderHooks | undefined, call: (client: Client) => Result) {
  const current = client;
  if (!current) return null;
  hooks?.pre?.(current);
  const result = call(current);
  hooks?.post?.(current);
  return result;
}

/** The app's one chat client. While there is none, every call does nothing and gives nothing. */
export const DiscussionClient = {
  initClient,
  connect,
  destroy,
  /** Above 0 while the server answers, however slowly. */
  patienceLeft: () => client?.patienceLeft ?? 0,
  disablePushOnThisDevice: () => client?.disablePushOnThisDevice(),
  reset: () => client?.resetConnection(),
  disconnect(reason?: string, hooks?: ForwarderHooks) {
    forward(hooks, (current) => current.disconnect(reason));
  },

  getDiscussions(postActions: boolean | RoomPostActions = true, hooks?: ForwarderHooks) {
    forward({ pre: hooks?.pre }, (current) => current.getDiscussions(postActions));
  },
  createNewDiscussion: (guests: DiscussionGuest[], name?: string, discussionId?: string) =>
    client?.createNewDiscussion(guests, name, discussionId) ?? null,
  startOneToOneDiscussion: (guest: DiscussionGuest) =>
    client?.startOneToOneDiscussion(guest) ?? null,
  joinDiscussion: (discussionId: string, limit = 1) => client?.joinDiscussion(discussionId, limit),
  enterDiscussion: (discussionId: string) => client?.enterDiscussion(discussionId),
  setDiscussionName: (discussionId: string, name: string) =>
    client?.setDiscussionName(discussionId, name),
  leaveDiscussion: (discussionId: string) => client?.leaveDiscussion(discussionId),
  leaveDiscussionPermanently: (discussionId: string) =>
    client?.leaveDiscussionPermanently(discussionId),
  destroyDiscussion: (discussionId: string) => client?.destroyDiscussion(discussionId),

  getDiscussionInfoAsync: async (discussionId: string) =>
    client?.getDiscussionInfoAsync(discussionId) ?? '',
  getDiscussionNickName: () => client?.getDiscussionNickname(),
  getDiscussionParticipants: (discussionId: string) =>
    client?.getDiscussionParticipants(discussionId),
  /** The client keeps none: it reports each one as it comes. */
  getLastActivity: () => null,
  getOccupants: async (discussionId: string) => client?.getDiscussionOccupants(discussionId) ?? [],

  /** Returns the id under which the page is reported; null when nothing was asked. */
  getMessages: (
    discussionId: string,
    lastMessageId?: string,
    markAsRead = true,
    hooks?: ForwarderHooks,
  ) =>
    forward(hooks, (current) => current.getMessages(discussionId, { lastMessageId, markAsRead })),
  sendMessage(id: string, text: string, metadata?: MessageMetadata, hooks?: ForwarderHooks) {
    forward(hooks, (current) => current.sendMessage(id, text, metadata));
  },
  sendFile(id: string, url: string, metadata?: MessageMetadata, hooks?: ForwarderHooks) {
    forward(hooks, (current) => current.sendFile(id, url, metadata));
  },
  uploadFile: async (file: FileToUpload) => client?.uploadFile(file),
  getUploadMaxFileSize: () => client?.upload.maxFileSize,

  publishLatestReadMessageEvent: (marker: LatestReadMessage) =>
    client?.publishLatestReadMessageEvent(marker),
  retrieveLatestReadMessage: (discussionId: string) =>
    client?.retrieveLatestReadMessage(discussionId),

  getFavorites: () => client?.getFavorites(),
  addTofavorites: (discussionId: string, name: string) =>
    client?.addToFavorites(discussionId, name),
  removeFromFavorites: (discussionId: string) => client?.removeFromFavorites(discussionId),
};
