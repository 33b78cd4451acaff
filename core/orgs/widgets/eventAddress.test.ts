/*
 * Checks which addresses yield a post: its digits must end the path, though a slash, a query or a
 * fragment may follow them.
 */
import { readEventAddress } from './eventAddress';

const POST = { externalId: 'abc', truneId: 12 };

test.each([
  ['https://nivora.test/sphere/abc/message/12', POST],
  ['https://nivora.test/sphere/abc/message/12/?from=mail#top', POST],
  ['https://nivora.test/sphere/abc/message/..%2Fme', undefined],
  ['https://nivora.test/sphere/abc/message/12abc', undefined],
  ['abc/message/12', undefined],
  [undefined, undefined],
])('the post at %s', (url, expected) => {
  expect(readEventAddress({ url })).toEqual(expected);
});
