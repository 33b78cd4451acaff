/*
 * Keeps the posts and comments of the spheres in one list in memory and answers the routes that
 * read, write, delete, mark and rate them. A handler first finds its post through findVisible or
 * its sphere through findReadable, then works on the shared feed; new and deleted entries and
 * reactions to posts end in announce, which tells the listeners. commentRecord builds what the app
 * sees, and postRecord extends it with the newest comments of the thread. Lists go newest first
 * and page by id: the caller names the last id it holds and gets what lies below.
 */
import { type Call, type QueryValue, type Routes, refuse } from '../../call.ts';
import { publish, publishToPeople } from '../../live.ts';
import {
  findOrganization,
  findPerson,
  findSphere,
  now,
  type Person,
  type Sphere,
  seeded,
} from '../../world.ts';
import { carriedFields } from '../carried/records.ts';
import { seedCarriers } from '../carried/seed.ts';
import { shortRecord } from '../profiles.ts';
import { findReadable } from '../spheres.ts';
import { takeUploads } from '../uploads.ts';
import { seedLongFeed } from './longFeed.ts';
import { seedKinds } from './postKinds.ts';
import { type Attachment, type Post, seedPosts } from './postSeed.ts';

const PER_PAGE = 10;
const COMMENTS_PER_PAGE = 20;

/** Posts and comments, oldest first: a comment is a post with a parent. */
const feed = seeded(() => {
  const posts = [...seedCarriers(), ...seedPosts(), ...seedKinds(), ...seedLongFeed()];
  // Attachments draw on this counter too, so the ids of two posts written in a row may lie more
  // than one apart. It has to start above every seeded post, since both findPost and the paging
  // rely on ids.
  return { posts, nextId: Math.max(...posts.map(({ id }) => id)) + 1 };
});

const isUnread = ({ readBy }: Post, { login }: Person) => !readBy.includes(login);

/** Private posts are for their author and the sphere's administrators. */
const isVisible = ({ isPrivate, owner, sphere }: Post, { login }: Person) =>
  !isPrivate || owner === login || findSphere(sphere).admins.includes(login);

/**
 * Newest means the highest id here, not the latest time. The copy keeps sort, which works in
 * place, from reordering the list that was handed in.
 */
const newestFirst = (list: Post[]) => [...list].sort((a, b) => b.id - a.id);

export const postsOf = (sphere: string, me: Person) =>
  newestFirst(feed.posts.filter((post) => post.sphere === sphere && !post.parent)).filter((post) =>
    isVisible(post, me),
  );

/** The posts that a person may read in a sphere, and their comments. */
export function writingsOf({ external_id }: Sphere, me: Person) {
  // A post is looked up by its own id and a comment by its parent's: when post 7 is visible, a
  // comment with parent 7 comes along.
  const visible = new Set(postsOf(external_id, me).map(({ id }) => id));
  return feed.posts.filter(({ id, parent }) => visible.has(parent ?? id));
}

const commentsOf = (post: Post) =>
  newestFirst(feed.posts.filter(({ parent }) => parent === post.id));

/**
 * Counts unread comments as well as posts. write stores a comment as not private, so the parent
 * decides whether it counts. What people write themselves is no news to them, because write puts
 * the author into readBy.
 */
export const countNews = ({ external_id }: Sphere, me: Person) =>
  feed.posts.filter(
    (each) =>
      each.sphere === external_id &&
      isUnread(each, me) &&
      isVisible(findPost(each.parent ?? each.id), me),
  ).length;

/**
 * Takes the sphere's last entry in list order, comments and private posts included, which relies
 * on write adding at the end. A sphere without posts gives 0 and so comes last where spheres are
 * sorted by activity.
 */
export const lastPostTime = ({ external_id }: Sphere) =>
  feed.posts.findLast(({ sphere }) => sphere === external_id)?.time ?? 0;

/**
 * `total` counts reactions of whatever kind, and `mine` is an empty string for somebody who has
 * not reacted.
 */
function reactionSummary({ reactions }: Post, { login }: Person) {
  const count = (kind: string) => reactions.filter(({ type }) => type === kind).length;
  return {
    details: { LIKE: count('LIKE'), DISLIKE: count('DISLIKE') },
    total: reactions.length,
    mine: reactions.find((reaction) => reaction.login === login)?.type ?? '',
  };
}

/**
 * Serves posts too, as the base of postRecord. An attached comment is nested as a full record by
 * recursion; when its id is no longer in the feed, the field is left out.
 */
function commentRecord(comment: Post, me: Person): object {
  const attached = feed.posts.find(({ id }) => id === comment.attached);
  return {
    id: comment.id,
    parent_id: comment.parent,
    string_original: comment.text,
    owner: shortRecord(findPerson(comment.owner)),
    isOwner: comment.owner === me.login,
    timestamp: comment.time,
    not_read: isUnread(comment, me),
    reactions: reactionSummary(comment, me),
    pictures: comment.pictures,
    docs: comment.docs,
    dislike_disabled: false,
    ...(attached && { attached_comment: commentRecord(attached, me) }),
  };
}

function commentsPage(post: Post, me: Person, lastId?: QueryValue) {
  // With 45 comments the first answer holds 20 and says 45, the next holds 20 and says 25, the
  // last holds 5 and says 5.
  const comments = commentsOf(post).filter(({ id }) => !lastId || id < Number(lastId));
  return {
    comments: comments.slice(0, COMMENTS_PER_PAGE).map((comment) => commentRecord(comment, me)),
    // What is left from here on: the app asks again as long as it is more than it got.
    pagination: { total: comments.length, per_page: COMMENTS_PER_PAGE },
  };
}

/** Who wrote in the thread last. */
const lastActive = (post: Post) =>
  [...new Set([...commentsOf(post), post].map(({ owner }) => owner))]
    .slice(0, 5)
    .map((login) => shortRecord(findPerson(login)));

/**
 * Later spreads win: carriedFields may replace what stands above it, and `more` may replace any
 * field. `last_active` names up to five people once each, the latest writer first: a post by A
 * with comments by B, C and B again gives B, C, A.
 */
const postRecord = (post: Post, me: Person) => ({
  ...commentRecord(post, me),
  comments: commentsPage(post, me),
  style: '',
  is_private: post.isPrivate ?? false,
  anonymous: false,
  ...carriedFields(post, me),
  options: {},
  scheduled_at: null,
  links_disabled: [],
  last_active: lastActive(post),
  ...post.more,
});

/**
 * Ids arrive as text from the address or as numbers from the body, hence the Number. Text that is
 * no number becomes NaN, which equals no id and ends in the refusal.
 */
const findPost = (id: unknown) =>
  feed.posts.find((post) => post.id === Number(id)) ?? refuse('object-trune-not-found');

/**
 * The gate for whatever names a single post or comment. It looks for the post first, because only
 * the post tells which sphere to check, and judges a private post last.
 */
export function findVisible(id: unknown, me: Person) {
  const post = findPost(id);
  findReadable(post.sphere, me);
  return isVisible(post, me) ? post : refuse('error-no-permission');
}

/** Posts are announced to those who look at their sphere, comments to those who look at their post. */
export function announce(event: 'addTrune' | 'updateTrune' | 'removeTrune', post: Post) {
  const { id, sphere, parent, owner } = post;
  // A comment on post 7 goes to `talk-7`, a post in the sphere `ecoles` to `sphere-ecoles`.
  const topic = parent ? `talk-${parent}` : `sphere-${sphere}`;
  publish(topic, event, { truneId: id, externalId: sphere, owner, parentId: parent });
  // An update, such as a new reaction, reaches only those who have the sphere open; new and
  // removed entries also notify the other members.
  if (event === 'updateTrune') return;
  const others = findSphere(sphere).members.filter((login) => login !== owner);
  publishToPeople(others, 'notifications', { externalId: sphere });
}

type Picked = { filename?: string };
type WriteBody = {
  string: string;
  sphere_id: string;
  choice_write?: number;
  attachments?: { pictures?: Picked[]; documents?: Picked[] };
  gifs?: { src: string; alt?: string }[];
  parent?: number;
  attached_comment_id?: number;
};

function write(me: Person, body: WriteBody) {
  const sphere = findReadable(body.sphere_id, me);
  const parent = body.parent ? findVisible(body.parent, me).id : undefined;
  // In a restricted sphere only administrators start posts, while others may still comment.
  // Leaving here, before the uploads are taken and ids are drawn, means a turned down post changes
  // nothing.
  if (!parent && sphere.isRestricted && !sphere.admins.includes(me.login)) return undefined;
  const place = { login: me.login, sphere: sphere.external_id, parent };
  // `place` goes along with the file names, so takeUploads learns who uses them and where. Without
  // any attachments it gets an empty list.
  const attach = (picked: Picked[] = []): Attachment[] =>
    takeUploads(
      picked.map(({ filename = '' }) => filename),
      place,
    ).map(({ url, name }) => ({ id: feed.nextId++, path: url, title: name }));
  const gifs = (body.gifs ?? []).map(({ src, alt = '' }) => ({
    id: feed.nextId++,
    path: src,
    title: alt,
  }));
  const pictures = [...attach(body.attachments?.pictures), ...gifs];
  // Ids are drawn in the order of evaluation: with the counter at 40, a picture gets 40, a GIF 41,
  // the post 42 and a document 43. A missing `choice_write` counts as 1, which is public; any
  // other value makes a post private, but never a comment.
  const post: Post = {
    id: feed.nextId++,
    sphere: sphere.external_id,
    parent,
    owner: me.login,
    text: body.string,
    time: now(),
    readBy: [me.login],
    reactions: [],
    pictures,
    docs: attach(body.attachments?.documents),
    isPrivate: !parent && (body.choice_write ?? 1) !== 1,
    attached: body.attached_comment_id,
  };
  feed.posts.push(post);
  announce('addTrune', post);
  return post;
}

function markRead(posts: Post[], me: Person) {
  for (const post of posts) {
    // The check keeps a login from entering readBy twice.
    if (isUnread(post, me)) post.readBy.push(me.login);
  }
  // Sent even if nothing was unread, and only to the reader.
  publishToPeople([me.login], 'read');
}

function markUnread(id: unknown, me: Person) {
  const post = findVisible(id, me);
  post.readBy = post.readBy.filter((login) => login !== me.login);
}

function react({ me, params, body }: Call) {
  const post = findVisible(params.id, me);
  const { type } = body as { type?: 'LIKE' | 'DISLIKE' };
  // One reaction per person: the old one goes before the new one comes, so LIKE followed by
  // DISLIKE leaves only DISLIKE. Without a type it just takes the old one away, which lets DELETE
  // share this handler with POST and PUT.
  post.reactions = post.reactions.filter(({ login }) => login !== me.login);
  if (type) post.reactions.push({ login: me.login, type, time: now() });
  if (!post.parent) announce('updateTrune', post);
}

function listReactions({ me, params, query }: Call) {
  const { reactions, sphere } = findVisible(params.id, me);
  const { admins, org } = findSphere(sphere);
  // A sphere outside any organization has no managers, so `org_admin` is false for everyone there.
  const managers = org ? findOrganization(org).managers : [];
  const details = reactions
    .filter(({ type }) => query.type === 'ALL' || !query.type || type === query.type)
    .map(({ login, type, time }) => ({
      type,
      timestamp: time,
      person: {
        ...shortRecord(findPerson(login)),
        org_admin: managers.includes(login),
        sphere_admin: admins.includes(login),
      },
    }));
  return { reactions: { details }, pagination: { total: details.length } };
}

export const postRoutes: Routes = {
  /** Newest first; `last_message_id` asks for what follows that post. */
  'GET /v1.1/spheres/:id/flux': ({ me, params, query }) => {
    // A missing id becomes 0, which stands for the start of the list. `total` counts what is left
    // from there: 25 posts give 25, then 15, then 5.
    const lastId = Number(query.last_message_id ?? 0);
    const posts = postsOf(findReadable(params.id ?? '', me).external_id, me).filter(
      ({ id }) => !lastId || id < lastId,
    );
    return {
      messages: posts.slice(0, PER_PAGE).map((post) => postRecord(post, me)),
      pagination: { total: posts.length },
    };
  },

  'GET /v1.1/messages/:id': ({ me, params }) => postRecord(findVisible(params.id, me), me),
  'GET /comments/:id': ({ me, params }) => commentRecord(findVisible(params.id, me), me),
  'GET /messages/:id/comments': ({ me, params, query }) =>
    commentsPage(findVisible(params.id, me), me, query.last_comment_id),

  /** Whoever may not write here gets the id -1. */
  'POST /trune/write': ({ me, body }) => {
    const post = write(me, body as WriteBody);
    if (!post) return { trune_id: -1, id: -1 };
    // A new comment is answered with its whole record, a new post with its id alone.
    return post.parent ? commentRecord(post, me) : { trune_id: post.id };
  },

  'POST /trune/delete': ({ me, body }) => {
    const post = findVisible((body as { trune_id: number }).trune_id, me);
    const { admins } = findSphere(post.sphere);
    if (post.owner !== me.login && !admins.includes(me.login)) refuse('error-no-permission');
    // The direct comments go with their post. announce comes afterwards and can still use `post`,
    // as it reads the object and not the feed.
    feed.posts = feed.posts.filter((each) => each !== post && each.parent !== post.id);
    announce('removeTrune', post);
  },

  'POST /trune/read': ({ me, body }) =>
    markRead([findVisible((body as { trune_id: number }).trune_id, me)], me),

  'POST /talk/read': ({ me, body }) => {
    const post = findVisible((body as { truneId: number }).truneId, me);
    // Opening a thread reads the post and all its comments, not just the page on show.
    markRead([post, ...commentsOf(post)], me);
  },

  'POST /person/read_messages': ({ me, body }) => {
    const { external_id } = findReadable((body as { sphere_id: string }).sphere_id, me);
    const posts = feed.posts.filter(({ sphere }) => sphere === external_id);
    markRead(posts, me);
  },

  'POST /spheres/:sphere/messages/:id/unread': ({ me, params }) => markUnread(params.id, me),
  'POST /comments/:id/unread': ({ me, params }) => markUnread(params.id, me),

  'GET /messages/:id/reactions': listReactions,
  'POST /messages/:id/reactions': react,
  'PUT /messages/:id/reactions': react,
  'DELETE /messages/:id/reactions': react,
  'GET /comments/:id/reactions': listReactions,
  'POST /comments/:id/reactions': react,
  'PUT /comments/:id/reactions': react,
  'DELETE /comments/:id/reactions': react,

  'POST /messages/:id/translate': ({ me, params }) => {
    const { text, translation, owner } = findVisible(params.id, me);
    if (owner === 'paul') refuse('owner-hasnt-give-consent-deepl');
    // Without a stored translation the text itself comes back, marked as being in the same
    // language.
    return { translations: [{ text: translation ?? text, isSameLang: !translation }] };
  },

  'POST /trune/report': ({ me, body }) =>
    void findVisible((body as { trune_id: number }).trune_id, me),
};
