/*
 * Holds tasks under the id of the post that carries them, so an action that removes posts can name
 * their tasks by the same ids. Tasks come in as whole records, are changed field by field, and go
 * with their organization or their pruned posts.
 */
import {
  createTable,
  dropRecords,
  dropWithOrg,
  type EntityTable,
  type LeaveOrgAction,
  mergeRecords,
} from './entityTable';

export type TaskEntity = {
  /** The post that carries the task; its key. */
  trune_id: number;
  label: string;
  status?: number;
  current_status?: { name?: string };
  /** The statuses of the task's workflow. */
  statuses?: { id: number }[];
  /** 0 or less for none. */
  deadline?: number;
  assignees?: { login: string; avatar?: string; complete_name?: string }[];
};

export type TasksState = EntityTable<TaskEntity>;

export type TasksActions = {
  SET_TASKS: { entities: Record<string, TaskEntity> };
  UPDATE_TASK_COMMIT: { meta: { id: number; data: Partial<TaskEntity> } };
  LEAVE_ORG_SUCCESS: LeaveOrgAction;
  POSTS_PRUNED: { tasksId: number[] };
};

export const initialTasks: TasksState = { byId: {}, allIds: [] };

export const tasks = createTable<TasksState, TasksActions>(initialTasks, {
  // Object keys are text, while trune_id and allIds are numbers.
  SET_TASKS: (table, { entities }) => mergeRecords(table, entities, Number),
  // The merge is shallow: { status: 3 } keeps the label, but a new assignees list replaces the old
  // one whole.
  UPDATE_TASK_COMMIT: (table, { meta: { id, data } }) => ({
    ...table,
    byId: { ...table.byId, [id]: { ...table.byId[id], ...data } as TaskEntity },
  }),
  LEAVE_ORG_SUCCESS: dropWithOrg('tasksId'),
  POSTS_PRUNED: (table, { tasksId }) => dropRecords(table, tasksId),
});
