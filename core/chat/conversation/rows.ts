import { createSelector } from '@reduxjs/toolkit';
import { shallowEqual } from 'react-redux';
import { type Dialog, isServerId } from '../../tables/dialogs';
import { authorOf } from '../authors';
import {
  selectFirstDialogId,
  selectMe,
  selectParticipantsByDiscussion,
  selectSortedDialogsByDiscussion,
} from '../selectors';

/** A message with all that its author and its two neighbours decide. */
export type Row = {
  /** An echo has that of its temporary copy. */
  key: string;
  dialog: Dialog;
  authorId?: string;
  avatar?: string;
  isOwner: boolean;
  /** The author is still among the participants. */
  isOnline: boolean;
  /** The archive has nothing before it. */
  isFirst: boolean;
  beginsDay: boolean;
  /** Of one author's messages within a day. */
  beginsRun: boolean;
  endsRun: boolean;
  /** Somebody else wrote the next one, or nobody has. */
  endsTurn: boolean;
};

/** A row stays the same object while nothing in it changes, and then isn't drawn again. */
const lastRows = new WeakMap<Dialog, Row>();

/** Oldest first. */
export const selectRows = createSelector(
  selectSortedDialogsByDiscussion,
  selectParticipantsByDiscussion,
  selectMe,
  selectFirstDialogId,
  (dialogs, participants, me, firstId) =>
    dialogs
      .map((dialog) => ({
        dialog,
        author: authorOf(dialog, participants, me),
        day: new Date(dialog.time).toDateString(),
      }))
      .reverse()
      .map(({ dialog, author, day }, place, all) => {
        const [older, newer] = [all[place - 1], all[place + 1]];
        const row: Row = {
          key: dialog.copyId ?? dialog.id,
          dialog,
          authorId: author.id,
          avatar: author.participant?.avatar?.url,
          isOwner: author.isMe,
          isOnline: !!author.participant,
          isFirst: !older && dialog.id === firstId,
          beginsDay: older?.day !== day,
          beginsRun: older?.day !== day || older.author.key !== author.key,
          endsRun: newer?.day !== day || newer.author.key !== author.key,
          endsTurn: newer?.author.key !== author.key,
        };
        if (!shallowEqual(row, lastRows.get(dialog))) lastRows.set(dialog, row);
        return lastRows.get(dialog) ?? row;
      }),
);

const PAGE_SIZE = 20;

/**
 * Whether the oldest held message carries a date and a name is decided by the page before it. It
 * waits for that page: else it would change its height under the reader's eyes.
 */
export const selectShownRows = createSelector(selectRows, (rows) => {
  const [oldest] = rows;
  const waits = rows.length >= PAGE_SIZE && !oldest?.isFirst && isServerId(oldest?.dialog.id ?? '');
  return waits ? rows.slice(1) : rows;
});
