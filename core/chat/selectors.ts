import { createSelector, lruMemoize } from '@reduxjs/toolkit';
import { shallowEqual } from 'react-redux';
import { buildRoomNick } from '../../discussions/rooms/names';
import { selectFirstName, selectLastName, selectUserExternalId } from '../session/account';
import { selectLogin } from '../session/auth';
import { useAppSelector } from '../store/hooks';
import type { RootState } from '../store/store';
import type { ChatSection } from '../tables/chatSection';
import { type Dialog, isServerId } from '../tables/dialogs';
import type { DiscussionEntity } from '../tables/discussions';
import type { Participant } from '../tables/participants';
import { authorOf, type Me } from './authors';

const NONE: never[] = [];

/** Sorts a section's records into one list for each discussion, which stays the same until one of its records changes. */
function byDiscussion<Entity extends { discussionId: string }>(
  selectSection: (state: RootState) => ChatSection<Entity>,
  order: (one: Entity, other: Entity) => number = () => 0,
) {
  let last = new Map<string, Entity[]>();
  const groupsOf = lruMemoize(({ ids, entities }: ChatSection<Entity>) => {
    const groups = new Map<string, Entity[]>();
    for (const entity of ids.flatMap((id) => entities[id] ?? [])) {
      const group = groups.get(entity.discussionId);
      if (group) group.push(entity);
      else groups.set(entity.discussionId, [entity]);
    }
    for (const [id, group] of groups) {
      const before = last.get(id);
      if (shallowEqual(before, group.sort(order))) groups.set(id, before ?? group);
    }
    last = groups;
    return groups;
  });
  return (state: RootState, discussionId: string): readonly Entity[] =>
    groupsOf(selectSection(state)).get(discussionId) ?? NONE;
}

const isOnItsWay = ({ sending }: Dialog) => Number(!!sending && sending.step !== 'failed');

/** Newest first. What is on its way will arrive after all that has arrived, and so stands there already. */
export const selectSortedDialogsByDiscussion = byDiscussion<Dialog>(
  ({ dialogs }) => dialogs,
  (one, other) => isOnItsWay(other) - isOnItsWay(one) || other.time - one.time,
);

/** The newest message that the server can be told about. */
export const selectNewestServerId = (state: RootState, discussionId: string) =>
  selectSortedDialogsByDiscussion(state, discussionId).find(({ id }) => isServerId(id))?.id;

/** Where the page before begins. */
export const selectOldestServerId = (state: RootState, discussionId: string) =>
  selectSortedDialogsByDiscussion(state, discussionId).findLast(({ id }) => isServerId(id))?.id;

export const selectParticipantsByDiscussion = byDiscussion<Participant>(
  ({ participants }) => participants,
);

export const selectDiscussion = ({ discussions }: RootState, discussionId: string) =>
  discussions.entities[discussionId];

export const selectFirstDialogId = (state: RootState, discussionId: string) =>
  selectDiscussion(state, discussionId)?.firstDialogId;

const timeOf = ({ lastDialogReceived }: DiscussionEntity) =>
  lastDialogReceived ? Date.parse(lastDialogReceived) : 0;

/** The one with the newest message first. */
export const selectDiscussions = createSelector(
  ({ discussions }: RootState) => discussions.ids,
  ({ discussions }: RootState) => discussions.entities,
  (ids, entities) =>
    ids.flatMap((id) => entities[id] ?? []).sort((one, other) => timeOf(other) - timeOf(one)),
);

export const selectMe = createSelector(
  (state: RootState) => selectUserExternalId(state) ?? state.account.external_id,
  selectFirstName,
  selectLastName,
  selectLogin,
  (id, firstName, lastName, login): Me => ({
    id: id ?? '',
    nickName: buildRoomNick({ firstName, lastName, login: login ?? '' }),
  }),
);

export const selectAuthor = (state: RootState, dialog: Dialog) =>
  authorOf(dialog, selectParticipantsByDiscussion(state, dialog.discussionId), selectMe(state));

const computeUnreadDialogCount = createSelector(
  selectSortedDialogsByDiscussion,
  selectParticipantsByDiscussion,
  selectMe,
  (state: RootState, id: string) => selectDiscussion(state, id)?.latestReadDialogId,
  (dialogs, participants, me, latestReadDialogId) => {
    const mark = dialogs.findIndex(({ id }) => id === latestReadDialogId);
    const newer = mark < 0 ? dialogs : dialogs.slice(0, mark);
    return newer.filter((dialog) => !authorOf(dialog, participants, me).isMe).length;
  },
);

/** What others have written since the read mark; all of it, when the marked message isn't held. */
export const selectUnreadDialogCount = (state: RootState, discussionId: string) =>
  selectDiscussion(state, discussionId)?.open ? 0 : computeUnreadDialogCount(state, discussionId);

export const selectUnreadDialogsTotal = (state: RootState) =>
  state.discussions.ids.reduce((sum, id) => sum + selectUnreadDialogCount(state, id), 0);

/** The newest message of somebody else that is unread or stands in the open chat. */
export const selectLatestNews = (state: RootState) =>
  selectDiscussions(state)
    .filter(({ id, open }) => open || selectUnreadDialogCount(state, id) > 0)
    .flatMap(({ id }) => {
      const dialogs = selectSortedDialogsByDiscussion(state, id);
      return dialogs.find((dialog) => !selectAuthor(state, dialog).isMe) ?? [];
    })
    .sort((one, other) => other.time - one.time)[0];

const selectOthers = createSelector(selectParticipantsByDiscussion, selectMe, (participants, me) =>
  participants.filter(({ id }) => id !== me.id),
);

const selectAvatarURLsByDiscussion = createSelector(selectOthers, (others) =>
  others.flatMap(({ avatar }) => avatar?.url || []),
);

/** One without a name is called after the others in it, else after those it was begun with. */
export function selectDiscussionName(state: RootState, discussionId: string) {
  const discussion = selectDiscussion(state, discussionId);
  if (discussion?.name) return discussion.name;
  const beginning = state.discussions.begun.find(({ id }) => id === discussionId);
  const others = selectOthers(state, discussionId).map(({ nick }) => nick);
  const guests = beginning?.guests.map(buildRoomNick) ?? [];
  // Somebody who is alone there sees at least whose it is.
  return others.join(', ') || guests.join(', ') || (discussion ? selectMe(state).nickName : '');
}

export function useDiscussionInfos(discussionId: string) {
  return {
    discussionName: useAppSelector((state) => selectDiscussionName(state, discussionId)),
    avatars: useAppSelector(
      (state) => selectAvatarURLsByDiscussion(state, discussionId),
      shallowEqual,
    ),
  };
}
