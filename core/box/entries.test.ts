/*
 * Checks how the address of an internal link is turned into a target. The pairs with and without
 * an extension show that `ext` alone parts a file from a folder.
 */
import { linkTargetOf } from './entries';

const BASE = 'https://platform.example';

test.each([
  ['/sphere/abc1#trune-12', '', { kind: 'post', externalId: 'abc1', truneId: 12 }],
  ['/sphere/abc1/message/12', '', { kind: 'post', externalId: 'abc1', truneId: 12 }],
  ['/org/article/7', '', { kind: 'article', articleId: 7 }],
  ['/sphere/box/Ab1/34', 'pdf', { kind: 'file', code: '34' }],
  ['/sphere/box/Ab1/34', '', { kind: 'folder' }],
  ['/sphere/abc1/message/', '', { kind: 'unknown' }],
  ['/help', 'pdf', { kind: 'unknown' }],
])('a link to %s with the extension "%s"', (path, ext, target) => {
  // The type is given as a string, so the parsing of the type is covered along the way.
  expect(linkTargetOf({ id: 1, type: '4', name: 'Link', ext, url: BASE + path })).toEqual(target);
});
