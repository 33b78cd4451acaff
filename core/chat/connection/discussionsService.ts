import type { DiscussionGuest, RoomPostActions } from '../../../discussions/types';
import type { ResolvedConfig } from '../../config/appConfig';
import type { AppStore } from '../../store/store';
import { discussionsActions } from '../../tables/discussions';
import { DiscussionClient } from '../discussionClient';
import { selectDiscussion } from '../selectors';
import { BEGINNING_PATIENCE_MS, createAnswers } from './answers';
import { createArchive } from './archive';
import { createBeginnings } from './beginnings';
import { createCopies } from './copies';
import { createLink } from './link';
import { createReadMarks } from './readMarks';
import { createReports } from './reports';
import { launchSendingSequence, type Written } from './sending';

type Options = {
  store: AppStore;
  config: Pick<ResolvedConfig, 'app' | 'env'>;
  markPlace: () => () => boolean;
  openChat: (discussionId: string) => void;
};

/** All that stands between the screens and the client. What returns a promise fails as a press does. */
export function createDiscussionsService({ store, config, markPlace, openChat }: Options) {
  const copies = createCopies(store, (discussionId) => archive.askNewest(discussionId));
  const archive = createArchive(store, copies);
  const readMarks = createReadMarks(store);
  const beginnings = createBeginnings(store);
  const answers = createAnswers();
  const link = createLink({
    store,
    config,
    reports: createReports({ store, archive, readMarks, beginnings, answers }),
    onLoss: archive.abandon,
    onIssue: () => store.dispatch(discussionsActions.abandoned()),
  });

  /** Asks the client, and waits for the report of that name. */
  async function ask(report: string, discussionId: string | undefined, request: () => void) {
    if (!link.canSend()) throw new Error('default');
    const answer = answers.expect(report, discussionId);
    request();
    await answer;
  }

  /** Opens its chat when it stands. With one guest it is the discussion that the two may have already. */
  async function createNewDiscussion(guests: DiscussionGuest[]) {
    const isHere = markPlace();
    const id = link.canSend() && beginnings.begin(guests);
    if (!id) throw new Error('default');
    await answers.expect('begun', id, BEGINNING_PATIENCE_MS);
    if (isHere()) openChat(id);
  }

  const operations = {
    init: link.init,
    reconnect: link.reconnect,

    getDiscussions: (postActions: true | RoomPostActions = true) =>
      ask('listed', undefined, () => {
        store.dispatch(discussionsActions.started());
        DiscussionClient.getDiscussions(postActions);
      }),
    createNewDiscussion,
    startOneToOneDiscussion: (guest: DiscussionGuest) => createNewDiscussion([guest]),
    joinDiscussion: (id: string) => DiscussionClient.joinDiscussion(id),
    enterDiscussion: (id: string) => DiscussionClient.enterDiscussion(id),
    setDiscussionName: (id: string, name: string) =>
      ask('named', id, () => DiscussionClient.setDiscussionName(id, name)),
    leaveDiscussionPermanently: (id: string) =>
      ask('removed', id, () => DiscussionClient.leaveDiscussionPermanently(id)),
    destroyDiscussion: (id: string) =>
      ask('removed', id, () => DiscussionClient.destroyDiscussion(id)),
    addTofavorites: (id: string, name: string) =>
      ask('bookmark', id, () => DiscussionClient.addTofavorites(id, name)),
    removeFromFavorites: (id: string) =>
      ask('bookmark', id, () => DiscussionClient.removeFromFavorites(id)),

    getMessages: archive.askNewest,
    getOlderMessages: archive.askOlder,
    markAsRead: readMarks.markAsRead,
    /** Says whether it has taken what was written. */
    send(written: Written) {
      const isKnown = selectDiscussion(store.getState(), written.discussionId);
      if (!isKnown || !link.canSend()) return false;
      launchSendingSequence({ store, link, copies, answers }, written);
      return true;
    },
  };

  return { link, operations };
}

export type DiscussionsService = ReturnType<typeof createDiscussionsService>;
