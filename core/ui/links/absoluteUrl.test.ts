import { getAbsoluteUrl } from './absoluteUrl';

const BASE = 'https://platform.example';

test.each([
  ['/file/1', `${BASE}/file/1`],
  ['HTTPS://other.example/1', 'HTTPS://other.example/1'],
  ['mailto:ann@platform.example', 'mailto:ann@platform.example'],
  ['@other.example/1', `${BASE}/@other.example/1`],
  ['.other.example/1', `${BASE}/.other.example/1`],
  ['//other.example/1', `${BASE}//other.example/1`],
])('%s leads to %s', (address, url) => {
  expect(getAbsoluteUrl(address, BASE)).toBe(url);
});
