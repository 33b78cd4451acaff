const text = (setting?: string) => setting ?? '';
/** Paths are appended to it, and links compared with it: a slash at its end is left out. */
export const baseAddress = (setting?: string) => text(setting).trim().replace(/\/+$/, '');

/** The build's settings, documented in `.env`. Each key is spelt out: the bundler fills it in by its name. */
export const NativeConfig = {
  API_BASIC_URL: baseAddress(process.env.EXPO_PUBLIC_API_BASIC_URL),
  BASIC_URL: baseAddress(process.env.EXPO_PUBLIC_BASIC_URL),
  PUBLIC_API_URLS: text(process.env.EXPO_PUBLIC_PUBLIC_API_URLS),
  REACHABILITY_URL: text(process.env.EXPO_PUBLIC_REACHABILITY_URL),
  CLIENT_ID: text(process.env.EXPO_PUBLIC_CLIENT_ID),
  CLIENT_TOKEN: text(process.env.EXPO_PUBLIC_CLIENT_TOKEN),
  GATE_ORG_ID: text(process.env.EXPO_PUBLIC_GATE_ORG_ID),
  APP_NAME: text(process.env.EXPO_PUBLIC_APP_NAME),
  PUSH_BASIC_URL: baseAddress(process.env.EXPO_PUBLIC_PUSH_BASIC_URL),
  PUSH_PORT: text(process.env.EXPO_PUBLIC_PUSH_PORT),
  XMPP_BOSH_URL: text(process.env.EXPO_PUBLIC_XMPP_BOSH_URL),
  XMPP_MUC_DOMAIN: text(process.env.EXPO_PUBLIC_XMPP_MUC_DOMAIN),
  XMPP_PUSUB_DOMAIN: text(process.env.EXPO_PUBLIC_XMPP_PUSUB_DOMAIN),
  XMPP_PUSH_DOMAIN: text(process.env.EXPO_PUBLIC_XMPP_PUSH_DOMAIN),
  XMPP_UPLOAD_DOMAIN: text(process.env.EXPO_PUBLIC_XMPP_UPLOAD_DOMAIN),
  XMPP_NAMESPACE_ORIGIN: text(process.env.EXPO_PUBLIC_XMPP_NAMESPACE_ORIGIN),
  XMPP_ROOM_NAME_SEPARATOR: text(process.env.EXPO_PUBLIC_XMPP_ROOM_NAME_SEPARATOR),
  OAUTH2_REDIRECT_URI: text(process.env.EXPO_PUBLIC_OAUTH2_REDIRECT_URI),
  OAUTH2_TOKEN: text(process.env.EXPO_PUBLIC_OAUTH2_TOKEN),
  OAUTH2_REVOKE: text(process.env.EXPO_PUBLIC_OAUTH2_REVOKE),
  OAUTH2_AUTHORIZE: text(process.env.EXPO_PUBLIC_OAUTH2_AUTHORIZE),
  OAUTH2_CLIENT_ID: text(process.env.EXPO_PUBLIC_OAUTH2_CLIENT_ID),
  ISSUE_TRACKER_HOST: text(process.env.EXPO_PUBLIC_ISSUE_TRACKER_HOST),
  TEST_ACCOUNT_REGEX: text(process.env.EXPO_PUBLIC_TEST_ACCOUNT_REGEX),
  ISSUE_TRACKER_KEYS: text(process.env.EXPO_PUBLIC_ISSUE_TRACKER_KEYS),
  GIF_API_URL: baseAddress(process.env.EXPO_PUBLIC_GIF_API_URL),
  GIF_API_KEY: text(process.env.EXPO_PUBLIC_GIF_API_KEY),
  GIF_MEDIA_HOST: text(process.env.EXPO_PUBLIC_GIF_MEDIA_HOST),
  DAILYMOTION_OEMBED_URL: text(process.env.EXPO_PUBLIC_DAILYMOTION_OEMBED_URL),
  VIMEO_OEMBED_URL: text(process.env.EXPO_PUBLIC_VIMEO_OEMBED_URL),
  VIDEO_PLAYER_STYLESHEET_URL: text(process.env.EXPO_PUBLIC_VIDEO_PLAYER_STYLESHEET_URL),
  VIDEO_PLAYER_SCRIPT_URL: text(process.env.EXPO_PUBLIC_VIDEO_PLAYER_SCRIPT_URL),
  WHEREBY_ROOM_PREFIX: text(process.env.EXPO_PUBLIC_WHEREBY_ROOM_PREFIX),
  SENTRY_DSN: text(process.env.EXPO_PUBLIC_SENTRY_DSN),
  DEFAULT_FONT: text(process.env.EXPO_PUBLIC_DEFAULT_FONT),
  DEFAULT_REGULAR: text(process.env.EXPO_PUBLIC_DEFAULT_REGULAR),
  FONT_BOLD: text(process.env.EXPO_PUBLIC_FONT_BOLD),
  FONT_ITALIC: text(process.env.EXPO_PUBLIC_FONT_ITALIC),
  BASE_FONT_SIZE: text(process.env.EXPO_PUBLIC_BASE_FONT_SIZE),
};

export type NativeConfig = typeof NativeConfig;

/** True in the build that the browser tests drive; the code behind it is left out of a release. */
export const isTestBuild = process.env.EXPO_PUBLIC_TEST_BUILD === '1';

if (isTestBuild) Object.assign(NativeConfig, globalThis.kelvaroTest?.env);
