import type { TruneEntity } from '../../tables/trunes';
import { parseEventReminderMessage, parseTaskReminderMessage } from '../../text/markers';

/** Whether the platform wrote the text: there is nothing to translate and nobody to block. */
export const isAutomaticMessage = (text: string) =>
  /^\[\[(welcome|event_reminder|task_reminder|box_file_added)/.test(text);

const TITLES = {
  welcome: 'welcome-to-sphere',
  box: 'new-document-in-box',
  task: 'task-reminder-title',
  event: 'event-reminder-title',
};

/** Which of its own posts the platform has written, if any. */
export function getAutomaticKind({ anonymous, string_original: text }: TruneEntity) {
  if (!anonymous) return undefined;
  if (text.startsWith('[[welcome:')) return 'welcome';
  if (/^\[\[box_file_added[:|]/.test(text)) return 'box';
  if (parseTaskReminderMessage(text)) return 'task';
  return parseEventReminderMessage(text) && 'event';
}

/** The key of the title that stands in the author's place; none for a post that a person wrote. */
export function getAutomaticTitle(trune: TruneEntity): string | undefined {
  const kind = getAutomaticKind(trune);
  return kind && TITLES[kind];
}
