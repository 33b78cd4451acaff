/*
 * Rewrites the platform's markers in a written text as Markdown or HTML, before the Markdown
 * converter sees them. The text passes through one step after another, and each works on what the
 * last one left. Mentions, issue keys and references are replaced where they stand, while a
 * reminder or a status update gives way to a translated sentence that replaces the whole text.
 */
import { NativeConfig } from '../config/nativeConfig';
import type { Translate } from '../i18n/TranslationProvider';
import { getParisDate } from '../ui/dates';
import {
  parseEventReminderMessage,
  parseTaskReminderMessage,
  parseTaskStatusComment,
  replaceIssueKeys,
  replaceMessageUris,
} from './markers';
import { STATUS } from './taskStatus';

export const ROLE_MENTION = '@@role-';

/** A role's mention as one word, which the converter keeps together. */
export const toRoleMention = (label: string) => ROLE_MENTION + label.replaceAll(' ', '___');

/** Turns the platform's own markers into the markup that shows them. */
export function formatMarkers(written: string, roles: readonly string[], t: Translate): string {
  let text = formatIssueKeys(formatRoles(written, roles));
  text = formatTaskReminder(text, t) ?? text;
  text = formatEventReminder(text, t) ?? text;
  // After the reminders, whose texts hold a reference.
  text = formatMessageUri(text, t);
  return formatTaskStatusUpdateComment(text, t) ?? text;
}

/** The longest label first: "Team" mustn't take the beginning of "Team Lead". */
function formatRoles(text: string, roles: readonly string[]): string {
  return [...roles]
    .sort((one, other) => other.length - one.length)
    .reduce((done, label) => done.split(ROLE_MENTION + label).join(toRoleMention(label)), text);
}

function formatIssueKeys(text: string): string {
  const browse = `https://${NativeConfig.ISSUE_TRACKER_HOST}/browse`;
  // The label is in capitals, the address as typed: "web-22" shows WEB-22 and leads to
  // /browse/web-22.
  return replaceIssueKeys(text, (key) => `[${key.toUpperCase()}](${browse}/${key})`);
}

/**
 * Reminders are read with empty fields too: "[[task_reminder::a:::b:::c:::]]" has an empty
 * messageId and ends as the error text.
 */
const isWhole = (fields: Record<string, string>) => Object.values(fields).every(Boolean);

function formatTaskReminder(text: string, t: Translate): string | undefined {
  const reminder = parseTaskReminderMessage(text);
  if (!reminder) return undefined;
  return isWhole(reminder) ? t('task-reminder-content', reminder) : t('error-default');
}

function formatEventReminder(text: string, t: Translate): string | undefined {
  const reminder = parseEventReminderMessage(text);
  if (!reminder) return undefined;
  const start = Number.parseInt(reminder.timestampFrom, 10);
  if (!isWhole(reminder) || Number.isNaN(start)) return t('error-default');
  // The brackets keep the translated word from being read as date letters.
  const dateTime = getParisDate(start, `D MMMM YYYY [${t('date-at')}] LT`);
  return t('event-reminder-content', { ...reminder, dateTime });
}

function formatMessageUri(text: string, t: Translate): string {
  return replaceMessageUris(text, ({ externalId, messageId }) => {
    // Without a number there is no post to link, so "trune:abc123:" is written back unchanged.
    if (!messageId) return `trune:${externalId}:`;
    // A double quote would end the href attribute.
    const sphere = externalId.replaceAll('"', '%22');
    const address = `${NativeConfig.BASIC_URL}/sphere/${sphere}/message/${messageId}`;
    return `<a href="${address}">${t('message')}</a>`;
  });
}

function formatTaskStatusUpdateComment(text: string, t: Translate): string | undefined {
  const update = parseTaskStatusComment(text);
  if (!update) return undefined;
  // A status that the table doesn't know is shown as it was written.
  const key = STATUS[update.status]?.key;
  const status = key ? t(`task-status-${key}`) : update.status;
  return t('task-status-updated-comment', { ...update, status });
}
