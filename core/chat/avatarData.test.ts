import { fetchAvatarData } from './avatarData';

test.each([
  ['/a/me_s48.jpg', 'https://p.example/a/me_s60.jpg', 'image/jpeg'],
  ['/a.b/me.png', 'https://p.example/a.b/me_s60.png', 'image/png'],
  ['/me_s50.jpeg', 'https://p.example/me_s50_s60.jpeg', 'image/jpeg'],
  ['https://cdn.example/me_s1080.gif', 'https://cdn.example/me_s60.gif', 'image/gif'],
  ['', 'https://p.example/', 'image/'],
])('the picture "%s" is published as %s', (path, url, type) => {
  expect(fetchAvatarData(path, 'https://p.example')).toEqual({ url, type });
});
