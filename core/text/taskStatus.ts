import { dictionary } from '../tables/dictionary';
import {
  COLOR_BLACK_DEFAULT,
  COLOR_GREEN_DEFAULT,
  COLOR_GREY_NIGHT,
  COLOR_RED_DEFAULT,
  COLOR_YELLOW_DARK,
} from '../theme/theme';

export const TaskStatus = { TODO: 2, IN_PROGRESS: 3, DONE: 4, ABANDONED: 5, ARCHIVED: 6 } as const;

/** Its label is the text of "task-status-" and the key. */
type StatusLook = { key: string; statusColor: string };

const STATUSES = [
  [TaskStatus.TODO, '##todo##', 'to-do', COLOR_RED_DEFAULT],
  [TaskStatus.IN_PROGRESS, '##in-progress##', 'in-progress', COLOR_YELLOW_DARK],
  [TaskStatus.DONE, '##finished##', 'finished', COLOR_GREEN_DEFAULT],
  [TaskStatus.ABANDONED, '##abandoned##', 'abandoned', COLOR_GREY_NIGHT],
  [TaskStatus.ARCHIVED, '##archived##', 'archived', COLOR_BLACK_DEFAULT],
] as const;

/** By a status's code, and by the marker that stands for it in texts. */
export const STATUS = dictionary<StatusLook>(
  Object.fromEntries(
    STATUSES.flatMap(([code, marker, key, statusColor]) => {
      const look = { key, statusColor };
      return [
        [code, look],
        [marker, look],
      ];
    }),
  ),
);
