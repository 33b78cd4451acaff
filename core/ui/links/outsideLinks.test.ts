import { extractVideoId, isDailymotionUrl, isVimeoUrl, isYoutubeUrl } from './outsideLinks';

test.each([
  [isYoutubeUrl, 'https://www.youtube.com/watch?v=dQw4w9WgXcQ', true],
  [isYoutubeUrl, 'youtu.be/dQw4w9WgXcQ', true],
  [isYoutubeUrl, 'https://www.youtube.com/embed/dQw4w9WgXcQ', true],
  [isYoutubeUrl, 'https://www.youtube.com/watch?v=short', false],
  [isYoutubeUrl, `https://youtu.be/dQw4w9WgXcQ?${'watch'.repeat(100)}`, false],
  [isVimeoUrl, 'https://vimeo.com/channels/staffpicks/12345', true],
  [isVimeoUrl, 'https://player.vimeo.com/video/12345', true],
  [isVimeoUrl, 'see https://vimeo.com/12345', false],
  [isDailymotionUrl, 'https://dai.ly/x7tgad0', true],
  [isDailymotionUrl, 'https://www.dailymotion.com/embed/video/x7tgad0?start=3', true],
  [isDailymotionUrl, 'https://www.dailymotion.com/fr', false],
])('%p of %s is %s', (isKind, url, expected) => {
  expect(isKind(url)).toBe(expected);
});

test.each([
  ['https://www.youtube.com/watch?list=a&v=dQw4w9WgXcQ', 'YOUTUBE', 'dQw4w9WgXcQ'],
  ['https://www.youtube.com/embed/dQw4w9WgXcQ', 'YOUTUBE', 'dQw4w9WgXcQ'],
  ['https://youtu.be/dQw4w9WgXcQ', 'YOUTUBE', 'dQw4w9WgXcQ'],
  ['https://youtu.be/dQw4w9WgXcQ', 'VIMEO', null],
  ['https://example.org', 'YOUTUBE', null],
])('the video id of %s (%s) is %s', (url, type, id) => {
  expect(extractVideoId(url, type)).toBe(id);
});
