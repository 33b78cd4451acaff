export const GIF_KEY = 'local-gifs';
/** The app takes no bare "localhost" for an address in a message; browsers find this name there too. */
export const GIF_HOST_NAME = 'gif.localhost';

/** Every setting of the app that names the platform: `npm start`, the tests and the bench read it. */
export function platformSettings(origin: string, pushPort: string): Record<string, string> {
  return {
    API_BASIC_URL: `${origin}/api`,
    BASIC_URL: origin,
    REACHABILITY_URL: `${origin}/reachability`,
    PUSH_PORT: pushPort,
    XMPP_BOSH_URL: `${origin}/bosh`,
    OAUTH2_TOKEN: `${origin}/oauth/token`,
    OAUTH2_REVOKE: `${origin}/oauth/revoke`,
    OAUTH2_AUTHORIZE: `${origin}/oauth/authorize`,
    GIF_API_URL: `${origin}/gif/v1`,
    GIF_API_KEY: GIF_KEY,
    GIF_MEDIA_HOST: `${GIF_HOST_NAME}:${new URL(origin).port}`,
    DAILYMOTION_OEMBED_URL: `${origin}/oembed/dailymotion`,
    VIMEO_OEMBED_URL: `${origin}/oembed/vimeo`,
    ISSUE_TRACKER_HOST: 'issues.nivora.test',
    ISSUE_TRACKER_KEYS: 'NIV',
    WHEREBY_ROOM_PREFIX: `${origin}/meetings/kelvaro-sphere-`,
    SENTRY_DSN: `${origin.replace('//', '//local@')}/1`,
  };
}

/** The same settings as the environment of a build. */
export function asBuildEnvironment(settings: Record<string, string>): Record<string, string> {
  return Object.fromEntries(
    Object.entries(settings).map(([name, text]) => [`EXPO_PUBLIC_${name}`, text]),
  );
}
