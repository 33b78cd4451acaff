import { NativeConfig } from '../../config/nativeConfig';

export const VIDEO_TYPES = { YOUTUBE: 'YOUTUBE' } as const;

const YOUTUBE_URL =
  /(?:https?:\/\/)?(?:www\.)?(?:youtu\.be\/|youtube\.com\/\S*(?:watch|embed)(?:\/(?=[\w-]{11,})|\S*v=|v\/))([\w-]{11,})/;
const EXTRACT_YOUTUBE_VIDEO_ID =
  /(?:youtube\.com\/\S*(?:(?:\/embed)?\/|watch\?\S*?&?v=)|youtu\.be\/)([\w-]{6,11})/;

const VIMEO_URL_REGEX = [
  /^https?:\/\/(?:www\.)?(?:player\.)?(vimeo)\.com\/video\/(\d+)/,
  /^https?:\/\/(?:www\.)?(vimeo)\.com\/showcase\/(\d+)/,
  /^https?:\/\/(?:www\.)?(vimeo)\.com\/user\d+\/review\/(\d+)/,
  /^https?:\/\/(?:www\.)?(vimeo)\.com\/(?:channels\/\w+\/)?(\d+)/,
];

const DAILYMOTION_URL_REGEX = [
  /^https?:\/\/(?:www\.)?(dailymotion)\.com\/video\/([\da-zA-Z-]+)(?:\?([\w=&-]+))?/,
  /^https?:\/\/(?:www\.)?(dailymotion)\.com\/embed\/video\/([\da-zA-Z-]+)(?:\?([\w=&-]+))?/,
  /^https?:\/\/(?:www\.)?(dai\.ly)\/([\da-zA-Z-]+)(?:\?([\w=&-]+))?/,
];

/** The patterns take minutes over a text that was made to fail them. No video has such an address. */
const LONGEST = 500;

const matchesOne = (patterns: RegExp[]) => (url: string) =>
  url.length <= LONGEST && patterns.some((pattern) => pattern.test(url));

export const isYoutubeUrl = matchesOne([YOUTUBE_URL]);
export const isVimeoUrl = matchesOne(VIMEO_URL_REGEX);
export const isDailymotionUrl = matchesOne(DAILYMOTION_URL_REGEX);

/** An address of the issue tracker; a build without one has none. */
export function isJiraUrl(url: string): boolean {
  const host = NativeConfig.ISSUE_TRACKER_HOST;
  return host !== '' && url.includes(`${host}/browse`);
}

/** A picture of the GIF service; a build without one has none. */
export function isTenorGif(url: string): boolean {
  const host = NativeConfig.GIF_MEDIA_HOST;
  const [, first = '', second = '', name] =
    /^https?:\/\/(www\.)?(media\.)?([^/]+)\/\w/.exec(url) ?? [];
  return !!name && [name, `${second}${name}`, `${first}${second}${name}`].includes(host);
}

export function extractVideoId(url: string, type: string): string | null {
  return type === VIDEO_TYPES.YOUTUBE ? (EXTRACT_YOUTUBE_VIDEO_ID.exec(url)?.[1] ?? null) : null;
}
