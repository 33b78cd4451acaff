import { fileHeaders, withAuthToken } from './accessToken';

const BASE = 'https://platform.example';

test.each([
  [`${BASE}/file/1`, `${BASE}/file/1?auth_token=a%2Bb`],
  [`${BASE}/file/1?size=2#t=3`, `${BASE}/file/1?size=2&auth_token=a%2Bb#t=3`],
])('%s gets the token', (address, withToken) => {
  expect(fileHeaders(address, 'a+b', BASE)).toEqual({ Authorization: 'Bearer a+b' });
  expect(withAuthToken(address, 'a+b', BASE)).toBe(withToken);
});

test.each([`${BASE}/file/public/1`, `${BASE}.evil.org/file/1`, `https://evil.org/${BASE}/`])(
  '%s gets none',
  (address) => {
    expect(fileHeaders(address, 'token', BASE)).toEqual({});
    expect(withAuthToken(address, 'token', BASE)).toBe(address);
  },
);
