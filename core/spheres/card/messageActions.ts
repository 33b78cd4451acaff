/*
 * Decides which entries the menu of a post or comment has. Everything it needs comes in as
 * arguments: the record, the reader's situation and the handlers. Each candidate goes through
 * entry, which gives a list of one or none, and spreading these lists keeps the order while
 * leaving no gaps. Names are translation keys, which the caller still has to translate.
 */
import type { WrittenEntity } from '../../tables/trunes';
import { COLOR_RED_BRIGHT } from '../../theme/theme';
import type { ActionMenuButton } from '../../ui/dialogs/ActionMenu';
import type { IconName } from '../../ui/KvIcon';
import { isAutomaticMessage } from '../content/automaticMessages';

/** The option of an organization that offers machine translation. */
const CONST_OPT_MESSAGE_TRANSLATION = 108;

export type MenuRecord = Pick<
  WrittenEntity,
  'id' | 'string_original' | 'owner' | 'isOwner' | 'isTmp'
> & { anonymous?: boolean };

/** An entry without its handler isn't offered. */
export type MessageHandlers = { onDelete: () => void } & Partial<
  Record<
    'onReply' | 'onMarkAsUnread' | 'onCopyToClipboard' | 'onTranslate' | 'onBlock' | 'onReport',
    () => void
  >
>;

/**
 * A field left out counts as false, so without canWrite no reply is offered.
 */
type Situation = {
  orgOptions?: Record<string, unknown>;
  isSphereAdmin?: boolean;
  isBlockedUser?: boolean;
  isHidden?: boolean;
  canWrite?: boolean;
};

/**
 * The condition is tested for truthiness, so a text can serve as one: an empty text drops the copy
 * entry.
 */
const entry = (
  isOffered: unknown,
  name: string,
  icon: IconName,
  onPress?: () => void,
  color?: string,
): ActionMenuButton[] => (isOffered && onPress ? [{ name, icon, onPress, color }] : []);

/** The menu of a post or comment, with the keys of its labels. What was never sent is only copied or deleted. */
export function getMessageActions(
  { string_original: text, isOwner, anonymous, isTmp }: MenuRecord,
  { orgOptions, isSphereAdmin, isBlockedUser, isHidden, canWrite }: Situation,
  on: MessageHandlers,
): ActionMenuButton[] {
  const isAutomatic = isAutomaticMessage(text);
  // An anonymous post of which one isn't the owner can be marked as unread, but there is nobody to
  // block or report.
  const isOfOther = !isOwner && !anonymous;
  // The option must be exactly true; a value such as 1 doesn't switch translation on.
  const translates = orgOptions?.[CONST_OPT_MESSAGE_TRANSLATION] === true;
  // The order here is the order of the menu. For one's own unsent comment with canWrite set, isTmp
  // removes reply and translate, and isOwner removes unread, block and report, which leaves copy
  // and delete.
  return [
    ...entry(canWrite && !isTmp, 'reply', 'alias-left', on.onReply),
    ...entry(!isOwner, 'common-mark-as-unread', 'unread', on.onMarkAsUnread),
    ...entry(!isHidden && text, 'common-copy-to-clipboard', 'duplicate', on.onCopyToClipboard),
    ...entry(
      !isHidden && translates && !isAutomatic && !isTmp,
      'translate',
      'translate',
      on.onTranslate,
    ),
    ...entry(
      isOfOther && !isAutomatic && !isBlockedUser,
      isHidden ? 'unblock' : 'block',
      'block',
      on.onBlock,
    ),
    ...entry(isOfOther, 'report', 'report', on.onReport),
    ...entry(
      isOwner || isSphereAdmin,
      'truneAction-delete',
      'delete',
      on.onDelete,
      COLOR_RED_BRIGHT,
    ),
  ];
}
