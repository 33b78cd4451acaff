/*
 * Posts a task's new status through inTurn under a key made of its id: task 5 goes as `task 5`.
 */
import { inTurn } from '../inTurn';

export const updateTask = (truneId: number, status: number) =>
  inTurn(`task ${truneId}`, {
    url: '/trunetask/set_task',
    method: 'POST',
    params: { trune_id: truneId, status },
    types: {
      start: 'UPDATE_TASK_START',
      success: 'UPDATE_TASK_COMMIT',
      error: 'UPDATE_TASK_ERROR',
    },
    meta: { id: truneId, data: { status } },
  });
