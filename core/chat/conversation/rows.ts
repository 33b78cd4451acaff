import { createSelector } from '@reduxjs/toolkit';
import { shallowEqual } from 'react-redux';
import type { Dialog } from '../../tables/dialogs';
import { authorOf } from '../authors';
import {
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
  (dialogs, participants, me) =>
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
          beginsDay: older?.day !== day,
          beginsRun: older?.day !== day || older.author.key !== author.key,
          endsRun: newer?.day !== day || newer.author.key !== author.key,
          endsTurn: newer?.author.key !== author.key,
        };
        if (!shallowEqual(row, lastRows.get(dialog))) lastRows.set(dialog, row);
        return lastRows.get(dialog) ?? row;
      }),
);
