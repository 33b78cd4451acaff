/*
 * Checks which entries getMessageActions offers and in what order, by comparing the whole list at
 * once. Each case lays a few changes over a common post and situation. Since all handlers are
 * supplied, a missing entry always comes from the rules and not from an absent handler.
 */
import { getMessageActions } from './messageActions';

const press = () => {};
const handlers = {
  onDelete: press,
  onReply: press,
  onMarkAsUnread: press,
  onCopyToClipboard: press,
  onTranslate: press,
  onBlock: press,
  onReport: press,
};
/**
 * Without isOwner this counts as somebody else's post.
 */
const post = { id: 1, string_original: 'Hello', owner: { login: 'bob' } };
/**
 * The spread in the test is shallow: a case with its own orgOptions replaces this object whole, so
 * an empty one turns translation off.
 */
const translating = { orgOptions: { 108: true } };

test.each([
  ['somebody’s', {}, {}, 'unread duplicate translate block report'],
  [
    'a comment that may be answered',
    {},
    { canWrite: true, orgOptions: {} },
    'alias-left unread duplicate block report',
  ],
  ['one’s own', { isOwner: true }, {}, 'duplicate translate delete'],
  ['one’s own that failed', { isOwner: true, isTmp: true }, { canWrite: true }, 'duplicate delete'],
  [
    'an anonymous one, for an administrator',
    { anonymous: true },
    { isSphereAdmin: true },
    'unread duplicate translate delete',
  ],
  ['a blocked person’s', {}, { isBlockedUser: true }, 'unread duplicate translate report'],
  ['an automatic one', { string_original: '[[welcome:bob:Bob]]' }, {}, 'unread duplicate report'],
  ['one without text', { string_original: '' }, { orgOptions: { 108: 1 } }, 'unread block report'],
])('the menu of %s', (_, record, situation, icons) => {
  const menu = getMessageActions(
    { ...post, ...record },
    { ...translating, ...situation },
    handlers,
  );
  expect(menu.map(({ icon }) => icon).join(' ')).toBe(icons);
});

test('a hidden post is neither copied nor translated, and can be shown again', () => {
  const menu = getMessageActions(post, { ...translating, isHidden: true }, handlers);
  // Names are compared here because blocking and unblocking share one icon.
  expect(menu.map(({ name }) => name)).toEqual(['common-mark-as-unread', 'unblock', 'report']);
});
