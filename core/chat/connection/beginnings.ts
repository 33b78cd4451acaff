import type { DiscussionGuest } from '../../../discussions/types';
import type { AppStore } from '../../store/store';
import { discussionsActions } from '../../tables/discussions';
import { DiscussionClient } from '../discussionClient';

const keyOf = (guests: readonly DiscussionGuest[]) =>
  guests
    .map(({ id }) => id)
    .sort()
    .join();

/** What a broken connection leaves of a new discussion, the next session finishes. */
export function createBeginnings({ dispatch, getState }: AppStore) {
  const begun = () => getState().discussions.begun;
  /** Those that this session has been asked for. */
  const asked = new Set<string>();

  function ask(guests: DiscussionGuest[], knownId?: string) {
    const id = DiscussionClient.createNewDiscussion(guests, undefined, knownId);
    if (id) asked.add(id);
    return id;
  }

  return {
    /** Returns its id. Whoever presses again for the same people goes on with the same discussion. */
    begin(guests: DiscussionGuest[]) {
      const same = begun().find((each) => keyOf(each.guests) === keyOf(guests));
      const id = ask(guests, same?.id);
      if (!id) return null;
      dispatch(discussionsActions.discussionBegun({ id, guests }));
      return id;
    },
    /** Not those whose rooms are asked whether they have ended: that would begin them again. */
    finish(unlisted: Set<string>) {
      for (const { id, guests } of begun()) {
        if (!asked.has(id) && !unlisted.has(id)) ask(guests, id);
      }
    },
    /** A new session has been asked for none yet. */
    forget: () => asked.clear(),
  };
}

export type Beginnings = ReturnType<typeof createBeginnings>;
