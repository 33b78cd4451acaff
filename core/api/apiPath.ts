import { NativeConfig } from '../config/nativeConfig';

const DOT_SEGMENT = /(^|[/\\])(\.|%2e){1,2}([/\\]|$)/i;

/** A text as one part of an address. Half a character, on which the built-in throws, is replaced. */
export const encodeComponent = (text: string | number) =>
  encodeURIComponent(String(text).toWellFormed());

/** Writes a request path whose ids come from outside: each id stays one segment of it. */
export function apiPath(parts: TemplateStringsArray, ...ids: (string | number)[]): string {
  return String.raw({ raw: parts }, ...ids.map(encodeComponent));
}

/** The address of a path of the platform. What is sent there carries the token, so none leads out. */
export function apiAddress(path: string): string {
  const [route = ''] = path.replace(/[\t\r\n]/g, '').split(/[?#]/, 1);
  if (DOT_SEGMENT.test(route)) throw new Error(`Not a path of the platform: ${path}`);
  return `${NativeConfig.API_BASIC_URL}/${path.replace(/^[/\\]+/, '')}`;
}
