import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { readWebPage } from '../../api/readWebPage';
import { extractPreview } from './pagePreview';

test.each([
  [
    `<head><title>Plain</title><META content="A &amp; B" property="og:title">
     <meta name="description" content="Two\n lines"><meta property="og:image" content="../a.png">`,
    { title: 'A & B', description: 'Two lines', image: 'https://example.org/a.png' },
  ],
  [
    '<title> Plain </title><body><img src="//cdn.example/b.png">',
    { title: 'Plain', description: '', image: 'https://cdn.example/b.png' },
  ],
  ['<title>T</title><img src="file:///etc/a.png">', { title: 'T', description: '' }],
  [
    `<meta property="og:title" content="Mairie > Écoles"><img alt=l'école src="/c.png">
     <meta name="description" content = '1 < 2, "3" > 2'>`,
    { title: 'Mairie > Écoles', description: '1 < 2, "3" > 2', image: 'https://example.org/c.png' },
  ],
  ['<meta name="a" <title>T</title><meta content="never closed>', { title: 'T', description: '' }],
  ['<img src="a.png">', null],
  ['', null],
])('the preview of %j', (html, preview) => {
  expect(extractPreview(html, 'https://example.org/pages/one')).toEqual(preview);
});

test.each(['<meta " ="', '<meta a="', "<img ='", '<meta =   ', '<title '])(
  'a page full of %j is read in one pass',
  (piece) => {
    const began = performance.now();
    expect(extractPreview(piece.repeat(50_000), 'https://example.org')).toBeNull();
    expect(performance.now() - began).toBeLessThan(2000);
  },
);

test('of a page without end the first 512 KB are read, and of a file nothing', async () => {
  const server = createServer((request, response) => {
    response.setHeader('content-type', request.url === '/file' ? 'video/mp4' : 'text/html');
    response.write('a'.repeat(600 * 1024));
  });
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  try {
    expect((await readWebPage(`${origin}/page`)).html).toHaveLength(512 * 1024);
    expect((await readWebPage(`${origin}/file`)).html).toBe('');
  } finally {
    server.closeAllConnections();
    server.close();
  }
});
