import { NO_MESSAGE_ID } from '../../../discussions/constants';
import type { DiscussionMessage } from '../../../discussions/types';
import { type Dialog, isServerId, LOCAL_DIALOG_ID_PREFIX } from '../../tables/dialogs';

const ENTITIES: Record<string, string> = { amp: '&', lt: '<', gt: '>', apos: "'", quot: '"' };

const unescapeXml = (text: string) =>
  text.replace(/&(amp|lt|gt|apos|quot);/g, (entity, name) => ENTITIES[name] ?? entity);

/** The least distance between two messages, in milliseconds. */
const STEP = 1;

/** A place after all that is held, whatever the clocks say. */
export const timeAfter = (held: readonly Dialog[], time: number) =>
  held.reduce((latest, dialog) => Math.max(latest, dialog.time + STEP), time);

/** No phone's clock is further behind the server's. */
const LONGEST_LEAD_MS = 24 * 3_600_000;
/** A live message's sender may have written its stamp: only a clock some minutes behind is allowed for. */
const LONGEST_LIVE_LEAD_MS = 15 * 60_000;

function isCredible(stamp: string, lead = LONGEST_LEAD_MS) {
  const time = Date.parse(stamp);
  return time > 0 && time <= Date.now() + lead;
}

/** A stamp that can't be true gives way to the time of reception. */
const withCredibleStamp = (message: DiscussionMessage, lead?: number) =>
  !message.stamp || isCredible(message.stamp, lead)
    ? message
    : { ...message, stamp: new Date().toISOString() };

/** A message of the client as the store keeps it. `held` is what the store has of its discussion. */
export function toDialog(reported: DiscussionMessage, held: readonly Dialog[]): Dialog {
  const { temp, ...message } = withCredibleStamp(reported);
  const { id, discussionId, stamp, body, attachedUrl } = message;
  const copy = held.find((dialog) => dialog.sending && dialog.id === temp?.id);
  return {
    ...message,
    id: id && id !== NO_MESSAGE_ID ? id : `${LOCAL_DIALOG_ID_PREFIX}${discussionId}-${stamp}`,
    body: unescapeXml(body),
    attachedUrl: attachedUrl && unescapeXml(attachedUrl),
    // Without a stamp it takes its place from the message after it.
    time: Date.parse(stamp) || Date.now(),
    copyId: copy?.id ?? held.find((dialog) => dialog.id === id)?.copyId,
  };
}

/** What is said just now bears this phone's time; what a room had kept bears the server's. */
export const isJustSaid = ({ stamp }: Dialog) => Math.abs(Date.now() - Date.parse(stamp)) < 1000;

const isTwin = (one: Dialog, other: Dialog) =>
  one.body === other.body && one.author.nickName === other.author.nickName;

/** A live message, placed after all that is held; nothing when it is held already. */
export function placeLive(message: DiscussionMessage, held: readonly Dialog[]): Dialog | undefined {
  const dialog = toDialog(withCredibleStamp(message, LONGEST_LIVE_LEAD_MS), held);
  const namesakes = held.filter(({ id }) => id.startsWith(dialog.id));
  if (isServerId(dialog.id)) {
    if (namesakes.some(({ id }) => id === dialog.id)) return undefined;
  } else if (namesakes.length > 0) {
    // Several messages without an id can come within one millisecond.
    dialog.id += `-${namesakes.length}`;
  }
  // An echo keeps the place of its copy, unless something else has arrived meanwhile.
  const copy = held.find(({ id }) => id === dialog.copyId);
  const before = copy ? held.filter(({ sending }) => !sending) : held;
  return { ...dialog, time: timeAfter(before, (copy ?? dialog).time) };
}

/** Makes times fall along a list, each below `ceiling`. */
function falling(dialogs: readonly Dialog[], ceiling = Number.POSITIVE_INFINITY) {
  let limit = ceiling;
  return dialogs.map((dialog) => {
    limit = Math.min(dialog.time, limit - STEP);
    return limit === dialog.time ? dialog : { ...dialog, time: limit };
  });
}

/** Makes times rise towards the head of a list, each above `floor`. */
function rising(dialogs: readonly Dialog[], floor: number) {
  let limit = floor;
  return [...dialogs].reverse().map((dialog) => {
    limit = Math.max(dialog.time, limit + STEP);
    return limit === dialog.time ? dialog : { ...dialog, time: limit };
  });
}

/** Not every server turns a page round when it is asked to. */
export function newestFirst(page: DiscussionMessage[]) {
  const times = page.flatMap(({ stamp }) => (isCredible(stamp) ? Date.parse(stamp) : []));
  return (times[0] ?? 0) < (times.at(-1) ?? 0) ? [...page].reverse() : page;
}

export type Change = { dialogs: Dialog[]; droppedIds: string[] };

/** A record that is held as it is keeps its identity, and its row isn't drawn again. */
function changeOf(dialogs: Dialog[], dropped: Dialog[], held: readonly Dialog[]): Change {
  const placeOf = ({ id, time, isLoose }: Dialog) => `${id} ${time} ${!isLoose}`;
  const places = new Set(held.map(placeOf));
  return {
    dialogs: dialogs.filter((dialog) => !places.has(placeOf(dialog))),
    droppedIds: dropped.map(({ id }) => id),
  };
}

/**
 * Joins the newest page to what is held, both newest first. When they don't meet, something lies
 * between them that neither has: what is held then goes, and comes back by paging. So does what
 * lies before the page when they meet in a loose message only.
 */
export function joinNewestPage(
  page: Dialog[],
  held: readonly Dialog[],
  cameMeanwhile: ReadonlySet<string>,
): Change {
  const inPage = new Set(page.map(({ id }) => id));
  const arrived = held.filter(({ sending }) => !sending);
  const meeting = arrived.findIndex(({ id }) => id === page.at(-1)?.id);
  const before = meeting < 0 ? [] : arrived.slice(meeting + 1);
  const [older, unjoined] = arrived[meeting]?.isLoose ? [[], before] : [before, []];
  const beside = (meeting < 0 ? arrived : arrived.slice(0, meeting)).filter(
    ({ id }) => !inPage.has(id),
  );
  const dropped = beside.filter((dialog) => {
    if (isServerId(dialog.id)) return !cameMeanwhile.has(dialog.id);
    // The archive has it under an id, or will never have it.
    return page.some((other) => isTwin(dialog, other));
  });
  const newer = beside
    .filter((one) => cameMeanwhile.has(one.id) && !dropped.includes(one))
    .map(({ isLoose, ...joined }) => joined);
  const placed = falling([...page, ...older]);
  return changeOf(
    [...placed, ...rising(newer, page[0]?.time ?? 0)],
    [...dropped, ...unjoined],
    held,
  );
}

/** Joins a page to the held message before which it was asked. */
export const joinOlderPage = (page: Dialog[], held: readonly Dialog[], before: Dialog): Change =>
  changeOf(falling(page, before.time), [], held);
