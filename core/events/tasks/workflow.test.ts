/*
 * Checks who may change a task's status. The ids 6 and 7 lie on either side of the last status
 * that canUpdateStatus accepts.
 */
import { canUpdateStatus } from './workflow';

const assignees = [{ login: 'ann' }];

test.each([
  ['its author', { assignees }, 'bob', true, true],
  ['an assignee', { assignees, statuses: [{ id: 6 }] }, 'ann', false, true],
  ['another member', { assignees }, 'bob', false, false],
  ['its author, in a workflow of the platform', { statuses: [{ id: 7 }] }, 'bob', true, false],
])('a task is changed by %s', (_, task, login, isOwner, can) => {
  expect(canUpdateStatus(task, login, isOwner)).toBe(can);
});
