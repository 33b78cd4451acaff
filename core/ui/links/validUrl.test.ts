import { isValidUrl } from './validUrl';

test.each([
  'https://example.org/a?b#c',
  '//example.org',
  'ftp://ann:secret@files.example.org.:21',
  'http://upload.localhost:4010/a.png',
  'http://été.example',
  'http://172.32.0.1',
])('%s is a public address', (text) => expect(isValidUrl(text)).toBe(true));

test.each([
  'example.org',
  'https://Example.org',
  'https://example.org/a b',
  'http://localhost:4010',
  'http://example.org:1',
  'http://-a.example',
  'file://example.org',
  ...['172.16.0.1', '10.1.2.3', '127.0.0.1', '192.168.1.1', '1.2.3.0'].map((ip) => `http://${ip}`),
])('%s is none', (text) => expect(isValidUrl(text)).toBe(false));
