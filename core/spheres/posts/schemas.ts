import { normalize, schema } from 'normalizr';
import type { Dispatchable } from '../../api/requestActions';
import { recordError } from '../../device/crashReports';
import type { BidEntity } from '../../tables/bids';
import type { CommentEntity } from '../../tables/comments';
import { listOf, withLists } from '../../tables/entityTable';
import type { EventEntity } from '../../tables/events';
import type { SurveyQuestion } from '../../tables/questions';
import type { TaskEntity } from '../../tables/tasks';
import type { TruneEntity } from '../../tables/trunes';

type RawPost = Pick<TruneEntity, 'id' | 'pictures' | 'docs' | 'last_active' | 'survey'> & {
  string_original?: string | null;
  comments?: { comments: CommentEntity[]; pagination: { total: number } };
};

/** The post keeps the number: only the types of the library ask for a text. */
const keyOr0 = (field: string) => (record: Record<string, string>) => record[field] ?? (0 as never);

export const events = new schema.Entity('events', {}, { idAttribute: keyOr0('id') });
export const tasks = new schema.Entity(
  'tasks',
  {},
  {
    idAttribute: keyOr0('trune_id'),
    processStrategy: (task: TaskEntity) => withLists(task, 'assignees', 'statuses'),
  },
);
export const bids = new schema.Entity(
  'bids',
  {},
  {
    idAttribute: keyOr0('id'),
    processStrategy: (bid: BidEntity) => withLists(bid, 'tags'),
  },
);
export const readComment = (comment: CommentEntity) => withLists(comment, 'pictures', 'docs');
export const comments = new schema.Entity('comments', {}, { processStrategy: readComment });
export const messages = new schema.Entity(
  'trunes',
  { event: events, task: tasks, bid: bids, comments: [comments] },
  { processStrategy: flattenComments },
);

function flattenComments(post: RawPost) {
  if (post.string_original === null) {
    const fields = JSON.stringify(Object.keys(post));
    recordError(`MESSAGE WITH EMPTY STRING ${post.id}`, fields);
  }
  const page = listOf(post.comments?.comments);
  return {
    ...withLists(post, 'pictures', 'docs', 'last_active'),
    survey: post.survey && { ...post.survey, questions: readQuestions(post.survey.questions) },
    string_original: post.string_original ?? '',
    comments: page,
    children: {
      count: post.comments?.pagination.total ?? 0,
      nbNotRead: page.filter((comment) => comment.not_read === true).length,
    },
  };
}

const readQuestions = (questions: SurveyQuestion[] | undefined) =>
  listOf(questions).map((question) => withLists(question, 'choices', 'settings'));

export type PostTables = {
  trunes?: Record<string, TruneEntity>;
  comments?: Record<string, CommentEntity>;
  events?: Record<string, EventEntity>;
  tasks?: Record<string, TaskEntity>;
  bids?: Record<string, BidEntity>;
};

/** Parts posts, as the platform nests them, into the store's tables. */
export function normalizePosts(posts: unknown[]) {
  const { entities, result } = normalize(posts, [messages]);
  return { tables: entities as PostTables, ids: result as number[] };
}

const SET_ACTIONS = {
  comments: 'SET_COMMENTS',
  events: 'SET_EVENTS',
  tasks: 'SET_TASKS',
  bids: 'SET_BIDS',
} as const;

/** Stores what came along with posts, before the posts themselves. */
export function setEntities(dispatch: (action: Dispatchable) => void, tables: PostTables) {
  for (const [table, type] of Object.entries(SET_ACTIONS)) {
    const entities = tables[table as keyof typeof SET_ACTIONS];
    if (entities) dispatch({ type, entities, ids: Object.keys(entities) });
  }
}
