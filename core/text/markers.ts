import { NativeConfig } from '../config/nativeConfig';

// What the platform writes into posts and comments. Anybody can type a marker, so their fields are
// found separator by separator: a pattern would try every way to part the text, for minutes.

const LINE_BREAK = /[\n\r\u2028\u2029]/;

/** Fields that may hold anything: the separators nearest the line's last "]]" count. */
function readFromRight(text: string, opening: RegExp, separators: string[], count: number) {
  if (!opening.test(text)) return undefined;
  for (const line of text.split(LINE_BREAK)) {
    const opened = opening.exec(line);
    if (!opened) continue;
    const start = opened.index + opened[0].length;
    const end = line.lastIndexOf(']]');
    const fields = end >= start && partFromRight(line.slice(start, end), separators, count);
    if (fields) return fields;
  }
  return undefined;
}

function partFromRight(body: string, separators: string[], count: number): string[] | undefined {
  if (count === 1) return [body];
  const at = Math.max(...separators.map((separator) => body.lastIndexOf(separator)));
  const separator = separators.find((candidate) => at >= 0 && body.startsWith(candidate, at));
  if (!separator) return undefined;
  const before = partFromRight(body.slice(0, at), separators, count - 1);
  return before && [...before, body.slice(at + separator.length)];
}

/** Fields of at least one character and without "]": the first separators count. */
function readFromLeft(text: string, opening: string, separator: string, count: number) {
  for (let at = text.indexOf(opening); at >= 0; ) {
    const start = at + opening.length;
    const end = text.indexOf(']', start);
    if (end < 0) break;
    const fields = text[end + 1] === ']' && partFromLeft(text.slice(start, end), separator, count);
    if (fields) return fields;
    at = text.indexOf(opening, end);
  }
  return undefined;
}

function partFromLeft(body: string, separator: string, count: number): string[] | undefined {
  if (count === 1) return body ? [body] : undefined;
  const at = body.indexOf(separator, 1);
  const after = at > 0 && partFromLeft(body.slice(at + 1), separator, count - 1);
  return after ? [body.slice(0, at), ...after] : undefined;
}

function named<Name extends string>(names: Name[], read: (count: number) => string[] | undefined) {
  const fields = read(names.length);
  if (!fields) return undefined;
  return Object.fromEntries(names.map((name, at) => [name, fields[at]])) as Record<Name, string>;
}

export const parseTaskReminderMessage = (text: string) =>
  named(['logins', 'taskName', 'externalId', 'messageId'], (count) =>
    readFromRight(text, /\[\[task_reminder::/, [':::'], count),
  );

export const parseEventReminderMessage = (text: string) =>
  named(['logins', 'eventName', 'timestampFrom', 'externalId', 'messageId'], (count) =>
    readFromRight(text, /\[\[event_reminder::/, [':::'], count),
  );

export const parseBoxMessage = (text: string) =>
  named(['login', 'fileName', 'unused', 'sphereName'], (count) =>
    readFromRight(text, /\[\[box_file_added(?:\||::)/, ['|', ':::'], count),
  );

export const parseTaskStatusComment = (text: string) =>
  named(['login', 'name', 'status'], (count) =>
    readFromLeft(text, '[[update_task_status|', '|', count),
  );

export const parseWelcomeMessage = (text: string) =>
  named(['login', 'fullname'], (count) => readFromLeft(text, '[[welcome:', ':', count));

export type MessageUri = { externalId: string; messageId: string };

const MESSAGE_URI_REGEX = /trune:(.{6,}):(\d*)/;

/** The first reference to a post inside a text. */
export function parseMessageUri(text: string): MessageUri | undefined {
  const [, externalId, messageId = ''] = MESSAGE_URI_REGEX.exec(text) ?? [];
  return externalId ? { externalId, messageId } : undefined;
}

export function replaceMessageUris(text: string, write: (uri: MessageUri) => string): string {
  return text.replace(new RegExp(MESSAGE_URI_REGEX, 'g'), (_, externalId, messageId) =>
    write({ externalId, messageId }),
  );
}

const ADDRESS_CHARACTERS = /[\w!#%&+,\-./:;=?@|~]+/g;
const ADDRESS_START = /(?:https?:\/\/|www\.)./;

/** The web addresses of a text, bare or in parentheses, in their order. */
export function getUrlsFromString(text: string): string[] {
  return [...text.matchAll(ADDRESS_CHARACTERS)].flatMap(({ 0: run, index }) => {
    const start = run.search(ADDRESS_START);
    const after = text[index + run.length] ?? ' ';
    const isBare = start >= 0 && /\s/.test(after);
    const isEnclosed = start === 0 && text[index - 1] === '(' && after === ')';
    return isBare || isEnclosed ? run.slice(start) : [];
  });
}

const literally = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

function issueKeyPattern(): string | undefined {
  const projects = NativeConfig.ISSUE_TRACKER_KEYS.match(/[^\s,]+/g);
  if (!projects || !NativeConfig.ISSUE_TRACKER_HOST) return undefined;
  return String.raw`(?:${projects.map(literally).join('|')})-\d+`;
}

/** Writes something else for each of the tracker's issue keys that stands by itself. */
export function replaceIssueKeys(text: string, write: (key: string) => string): string {
  const key = issueKeyPattern();
  if (!key) return text;
  const alone = new RegExp(String.raw`(^|[^/|\-#@[\](\w])(${key})(?![/\-#@\w])`, 'gim');
  return text.replace(alone, (_, before, found) => before + write(found));
}

/** The key of the issue that an address of the tracker ends with. */
export function issueKeyOf(url: string): string | undefined {
  const key = issueKeyPattern();
  const host = literally(NativeConfig.ISSUE_TRACKER_HOST);
  return key && new RegExp(`${host}/browse/(${key})$`, 'i').exec(url)?.[1];
}
