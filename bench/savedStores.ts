import { pruneOldPosts } from '../core/spheres/posts/pruning';
import { store } from '../core/store/store';
import type { TruneEntity } from '../core/tables/trunes';
import { makeComments, makePosts } from './posts';

/** Of each, a start keeps the newest 200 posts. */
const SPHERES = 10;

const byId = (records: { id: number }[]) => Object.fromEntries(records.map((one) => [one.id, one]));

/** Puts posts at the head of the spheres' feeds, as many in each. */
function addToFeeds(posts: TruneEntity[]) {
  store.dispatch({ type: 'SET_MESSAGES', entities: byId(posts) });
  for (let at = 0; at < SPHERES; at += 1) {
    const externalId = `bench-${at}`;
    const added = posts.filter((_, index) => index % SPHERES === at).map(({ id }) => id);
    const held = store.getState().spheres.byId[externalId]?.trunes ?? [];
    const sphere = { external_id: externalId, trunes: [...added.reverse(), ...held] };
    store.dispatch({ type: 'CREATE_SPHERE', externalId, sphere });
  }
}

/** Adds posts to what the app keeps in this browser. */
export const savePosts = (count: number) => addToFeeds(Object.values(makePosts(count)));

const DAYS = 365;
/** With two comments each, 50,000 records a year. */
const POSTS_A_DAY = 46;

/** Leaves what the app keeps after a year in which it was started every day. */
export async function saveAYear() {
  for (let day = 0; day < DAYS; day += 1) {
    const posts = Object.values(makePosts(POSTS_A_DAY, day * POSTS_A_DAY));
    store.dispatch({ type: 'SET_COMMENTS', entities: byId(posts.flatMap(makeComments)) });
    addToFeeds(posts);
    store.dispatch(pruneOldPosts());
    await new Promise((saved) => setTimeout(saved));
  }
}
