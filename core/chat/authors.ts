import type { Dialog } from '../tables/dialogs';
import type { Participant } from '../tables/participants';

/** The user, as the rooms know them. */
export type Me = { id: string; nickName: string };

export type Author = {
  /** Unknown for somebody who has left, and whom only a nickname names. */
  id?: string;
  /** The same for all that one person wrote. */
  key: string;
  isMe: boolean;
  /** Missing once they have left the discussion. */
  participant?: Participant;
};

/** Who wrote a message. A live one may name its author by a nickname alone, which namesakes share. */
export function authorOf(
  { author }: Pick<Dialog, 'author'>,
  participants: readonly Participant[],
  me: Me,
): Author {
  const named = participants.filter(({ nick }) => nick === author.nickName);
  const other = named.find((participant) => participant.id !== me.id);
  const id =
    author.id || (author.nickName === me.nickName && !other ? me.id : (other ?? named[0])?.id);
  return {
    id,
    key: id || `nick ${author.nickName}`,
    isMe: !!id && id === me.id,
    participant: participants.find((participant) => participant.id === id),
  };
}
