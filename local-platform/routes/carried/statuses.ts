/*
 * Every route hands setStatus a function that picks one carried object out of a post, so that
 * tasks, ads and surveys go through the same checks, the same write and the same announcement.
 */
import { type Call, type Routes, refuse } from '../../call.ts';
import { announce, findVisible } from '../feed/posts.ts';

/** The post's author changes a status, and a task's assignees do. */
function setStatus<Status>(
  { me }: Call,
  id: unknown,
  pick: (
    post: ReturnType<typeof findVisible>,
  ) => { status: Status; assignees?: string[] } | undefined,
  status: Status,
) {
  const post = findVisible(id, me);
  const carried = pick(post) ?? refuse('error-doesnt-exist');
  // Assignees exist on tasks alone, so an ad or a survey is left to its author.
  if (post.owner !== me.login && !carried.assignees?.includes(me.login))
    refuse('error-no-permission');
  // Written before announce, so that the post it gets already holds the new status.
  carried.status = status;
  announce('updateTrune', post);
}

const read = <Status>({ body }: Call) => body as { trune_id: number; status: Status };

export const statusRoutes: Routes = {
  'POST /trunetask/set_task': (call) =>
    setStatus(call, read(call).trune_id, ({ task }) => task, read<number>(call).status),
  'POST /bid/open': (call) => setStatus(call, read(call).trune_id, ({ ad }) => ad, 0),
  'POST /bid/close': (call) => setStatus(call, read(call).trune_id, ({ ad }) => ad, 1),
  'PUT /surveys/:post': (call) =>
    setStatus(call, call.params.post, ({ survey }) => survey, read<string>(call).status),
};
