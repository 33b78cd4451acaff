/** The build's settings, documented in `.env`. Each key is spelt out: the bundler fills it in by its name. */
export const NativeConfig = {
  API_BASIC_URL: process.env.EXPO_PUBLIC_API_BASIC_URL ?? '',
  BASIC_URL: process.env.EXPO_PUBLIC_BASIC_URL ?? '',
  PUBLIC_API_URLS: process.env.EXPO_PUBLIC_PUBLIC_API_URLS ?? '',
  REACHABILITY_URL: process.env.EXPO_PUBLIC_REACHABILITY_URL ?? '',
  CLIENT_ID: process.env.EXPO_PUBLIC_CLIENT_ID ?? '',
  CLIENT_TOKEN: process.env.EXPO_PUBLIC_CLIENT_TOKEN ?? '',
  GATE_ORG_ID: process.env.EXPO_PUBLIC_GATE_ORG_ID ?? '',
  APP_NAME: process.env.EXPO_PUBLIC_APP_NAME ?? '',
  PUSH_BASIC_URL: process.env.EXPO_PUBLIC_PUSH_BASIC_URL ?? '',
  PUSH_PORT: process.env.EXPO_PUBLIC_PUSH_PORT ?? '',
  XMPP_BOSH_URL: process.env.EXPO_PUBLIC_XMPP_BOSH_URL ?? '',
  XMPP_MUC_DOMAIN: process.env.EXPO_PUBLIC_XMPP_MUC_DOMAIN ?? '',
  XMPP_PUSUB_DOMAIN: process.env.EXPO_PUBLIC_XMPP_PUSUB_DOMAIN ?? '',
  XMPP_PUSH_DOMAIN: process.env.EXPO_PUBLIC_XMPP_PUSH_DOMAIN ?? '',
  XMPP_UPLOAD_DOMAIN: process.env.EXPO_PUBLIC_XMPP_UPLOAD_DOMAIN ?? '',
  OAUTH2_REDIRECT_URI: process.env.EXPO_PUBLIC_OAUTH2_REDIRECT_URI ?? '',
  OAUTH2_TOKEN: process.env.EXPO_PUBLIC_OAUTH2_TOKEN ?? '',
  OAUTH2_REVOKE: process.env.EXPO_PUBLIC_OAUTH2_REVOKE ?? '',
  OAUTH2_AUTHORIZE: process.env.EXPO_PUBLIC_OAUTH2_AUTHORIZE ?? '',
  OAUTH2_CLIENT_ID: process.env.EXPO_PUBLIC_OAUTH2_CLIENT_ID ?? '',
  SENTRY_DSN: process.env.EXPO_PUBLIC_SENTRY_DSN ?? '',
  DEFAULT_FONT: process.env.EXPO_PUBLIC_DEFAULT_FONT ?? '',
  DEFAULT_REGULAR: process.env.EXPO_PUBLIC_DEFAULT_REGULAR ?? '',
  FONT_BOLD: process.env.EXPO_PUBLIC_FONT_BOLD ?? '',
  FONT_ITALIC: process.env.EXPO_PUBLIC_FONT_ITALIC ?? '',
  BASE_FONT_SIZE: process.env.EXPO_PUBLIC_BASE_FONT_SIZE ?? '',
};

export type NativeConfig = typeof NativeConfig;

/** True in the build that the browser tests drive; the code behind it is left out of a release. */
export const isTestBuild = process.env.EXPO_PUBLIC_TEST_BUILD === '1';
