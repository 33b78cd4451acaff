/** What a push message tells about itself; every field is a text. */
export type PushData = {
  category?: string;
  externalId?: string;
  truneId?: string;
  parentId?: string;
  badge?: string;
};

export type PushMessage = { id: string; data?: PushData };

type Stop = () => void;

export type PushService = {
  isPermitted: () => Promise<boolean>;
  requestPermission: () => Promise<void>;
  getToken: () => Promise<string>;
  /** Messages sent to the present token reach the phone no more; the next one asked for is new. */
  giveUpToken: () => Promise<void>;
  /** On iOS the system's own token must have arrived before the device token is worth asking for. */
  needsApnsToken: boolean;
  getApnsToken: () => Promise<string | null>;
  onTokenRenewed: (listener: (token: string) => void) => Stop;
  /** The message whose tap opened the app. */
  getOpeningMessage: () => Promise<PushMessage | null>;
  /** Taps while the app is in the background. */
  onTapped: (listener: (message: PushMessage) => void) => Stop;
  onBackgroundMessage: (listener: (message: PushMessage) => void) => void;
};
