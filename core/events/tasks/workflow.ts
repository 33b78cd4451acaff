import type { Translate } from '../../i18n/TranslationProvider';
import type { TaskEntity } from '../../tables/tasks';
import { STATUS, TaskStatus } from '../../text/taskStatus';

const { TODO, IN_PROGRESS, DONE, ABANDONED, ARCHIVED } = TaskStatus;

const NEXT: Partial<Record<number, number[]>> = {
  [TODO]: [IN_PROGRESS, ABANDONED, ARCHIVED],
  [IN_PROGRESS]: [DONE, ABANDONED, ARCHIVED],
  [DONE]: [TODO, ARCHIVED],
  [ABANDONED]: [TODO, ARCHIVED],
  [ARCHIVED]: [TODO],
};

/** The status itself, then those it may change to. */
export const getAvailableStatuses = (status: number) => [status, ...(NEXT[status] ?? [])];

/** The author and the assignees may, unless the workflow has statuses that only the platform knows. */
export function canUpdateStatus(task: Partial<TaskEntity>, login: string | null, isOwner: boolean) {
  const isInvolved = isOwner || !!task.assignees?.some((assignee) => assignee.login === login);
  return isInvolved && !task.statuses?.some(({ id }) => id > ARCHIVED);
}

export function getStatusText(status: number, task: Partial<TaskEntity>, t: Translate) {
  const known = STATUS[status];
  return known ? t(`task-status-${known.key}`) : (task.current_status?.name ?? '');
}

/** A deadline counts down only while there is something left to do. */
export const isUnderWay = (status: number) => status === TODO || status === IN_PROGRESS;
