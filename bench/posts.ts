/*
 * Makes posts and their comments as plain records in the shape of the app's tables. Everything
 * follows from a post's index, so the same arguments give the same records, and successive ranges
 * of indexes give posts that don't collide. `makePosts` goes first: `makeComments` takes a
 * finished post and builds one record for each id in its `comments`.
 */
import type { TruneEntity } from '../core/tables/trunes';

/** The platform's ids are large and have gaps, which makes the table slower to copy. */
export const idOf = (index: number) => 48_000_000 + index * 37;

/** A short post with a picture, with every field that the platform sends. */
function makePost(index: number): TruneEntity {
  // The comments take the two ids after the post's own, which fit in the gap of 37: post 1 is
  // 48000037, its comments are 48000038 and 48000039, and post 2 is 48000074.
  const id = idOf(index);
  // Fifty authors take turns, so posts 3 and 53 have the same one.
  const author = index % 50;
  const avatar = `https://platform.example/pictures/people/${author}.png`;
  return {
    id,
    string_original: `<p>Bonjour à tous, voici les nouvelles du jour numéro ${index}.</p>`.repeat(
      3,
    ),
    owner: {
      login: `user${author}`,
      avatar,
      img: avatar,
      complete_name: `Camille Martin ${author}`,
      fullname: `Camille Martin ${author}`,
      sname: 'Camille',
      fname: 'Martin',
    },
    isOwner: false,
    timestamp: 1_700_000_000 + index,
    not_read: true,
    reactions: { details: { LIKE: 2, DISLIKE: 0 }, total: 2, mine: '' },
    children: { count: 2, nbNotRead: 1 },
    comments: [id + 1, id + 2],
    pictures: [{ id, path: `https://platform.example/pictures/${id}.png`, title: 'harbour' }],
    docs: [],
    dislike_disabled: false,
    style: '',
    is_private: false,
    anonymous: false,
    event: null,
    task: null,
    bid: null,
    gift: {},
    options: {},
    scheduled_at: null,
    links_disabled: [],
    last_active: [],
  };
}

/**
 * Keyed by id. Keys that are whole numbers are listed in rising order, so `Object.values` gives
 * the posts from the lowest index to the highest. `makePosts(46, 46)` holds the indexes 46 to 91.
 */
export const makePosts = (count: number, first = 0) =>
  Object.fromEntries(
    Array.from({ length: count }, (_, at) => [idOf(first + at), makePost(first + at)]),
  );

/**
 * The comments share the post's `owner` and `reactions` objects, not copies of them.
 */
export const makeComments = ({
  comments,
  id: parent_id,
  owner,
  reactions,
  timestamp,
}: TruneEntity) =>
  comments.map((id) => ({
    id,
    parent_id,
    string_original: 'Merci, nous avons vécu la même chose l’an dernier.',
    owner,
    isOwner: false,
    timestamp,
    not_read: false,
    reactions,
    pictures: [],
    docs: [],
  }));
