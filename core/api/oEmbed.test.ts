import { findPlayerPage } from './oEmbed';

afterEach(() => jest.restoreAllMocks());

test.each([
  [
    '<iframe width="1" src="https://player.test/1?a=1&amp;b=2"></iframe>',
    'https://player.test/1?a=1&b=2',
  ],
  [
    "<div><iframe data-src='https://other.test/' src='https://player.test/1'>",
    'https://player.test/1',
  ],
  ['<iframe src="http://player.test/1"></iframe>', undefined],
  ['<iframe src="javascript:alert(1)"></iframe>', undefined],
  ['<script src="https://player.test/run.js"></script>', undefined],
  [undefined, undefined],
])('the player in %s', async (html, expected) => {
  const fetch = jest
    .spyOn(globalThis, 'fetch')
    .mockResolvedValue({ json: async () => ({ html }) } as Response);
  expect(await findPlayerPage('https://videos.test/oembed', 'https://v.test/1?a=1&b=2')).toBe(
    expected,
  );
  expect(fetch).toHaveBeenCalledWith(
    'https://videos.test/oembed?url=https%3A%2F%2Fv.test%2F1%3Fa%3D1%26b%3D2',
    { credentials: 'omit' },
  );
});
