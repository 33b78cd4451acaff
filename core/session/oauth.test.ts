/*
 * Runs the OAuth calls against a stubbed platform, with the browser step replaced by a mock. The
 * renewal table pairs a status and body with the tokens or the kind of error they must lead to;
 * the other tests follow a permission to its tokens and a refusal to its error.
 */
import { startPlatformStub } from '../api/platformStub';
import { NativeConfig } from '../config/nativeConfig';
import { oauth, Provider } from './oauth';

const mockPermission = jest.fn();
jest.mock('../device/addresses/oauthBrowser', () => ({ askPermission: () => mockPermission() }));

const platform = startPlatformStub();
const provider = Provider.NIVORA;

beforeAll(() => {
  // `oauth` reads the token endpoint from this object at call time, so changing it here is enough.
  NativeConfig.OAUTH2_TOKEN = `${platform.address}/token`;
});

/**
 * What an answer with nothing but an access token yields: the old refresh token is kept and the
 * missing expiry becomes 0.
 */
const renewed = {
  name: undefined,
  accessToken: 'new',
  refreshToken: 'old',
  expirationTimestamp: 0,
};

test.each([
  [200, { access_token: 'new' }, renewed],
  [
    200,
    { access_token: 'new', refresh_token: 'next', expire: '1900000000' },
    { ...renewed, refreshToken: 'next', expirationTimestamp: 1_900_000_000 },
  ],
  [400, { error: 'invalid_grant' }, { name: 'DomainError', message: 'invalid_grant' }],
  [429, { error: 'too_many_requests' }, { name: 'NetworkError', status: 429 }],
  [401, { error: 'invalid_client' }, { name: 'NetworkError', status: 401 }],
  [503, { error: 'server_error' }, { name: 'NetworkError', status: 503 }],
  [200, 'Please pay for this network', { name: 'NetworkError' }],
])('a renewal answered %d %j', async (status, body, outcome) => {
  platform.answer = () => ({ status, body });
  // Tokens and errors both land in `end`, so one expectation serves all the rows.
  const end = await oauth
    .refreshAccessToken({ refreshToken: 'old', provider })
    .catch((error) => error);
  // Spreading an error skips its `message`, which isn't enumerable, so it is copied by hand. The
  // leading `name` gives successful results the key that the expected object lists as undefined.
  expect({ name: undefined, ...end, message: end.message }).toMatchObject(outcome);
  const form = new URLSearchParams(platform.received[0]?.body);
  expect(Object.fromEntries(form)).toEqual({
    grant_type: 'refresh_token',
    client_id: NativeConfig.OAUTH2_CLIENT_ID,
    refresh_token: 'old',
  });
});

test("the provider's permission is exchanged for tokens", async () => {
  platform.answer = () => ({ body: { access_token: 'a', refresh_token: 'r' } });
  mockPermission.mockResolvedValue({ code: 'c', codeVerifier: 'v', redirectUri: 'nivora://oauth' });
  // The answer has no `expire`, which a first sign-in reports as null, unlike the 0 of a renewal.
  expect(await oauth.authorize(provider)).toEqual({
    accessToken: 'a',
    refreshToken: 'r',
    expirationTimestamp: null,
  });
  const form = new URLSearchParams(platform.received[0]?.body);
  expect(Object.fromEntries(form)).toMatchObject({ code: 'c', code_verifier: 'v' });
});

test("the provider's refusal keeps its word", async () => {
  mockPermission.mockResolvedValue({ refusal: 'not-gate-access' });
  await expect(oauth.authorize(provider)).rejects.toMatchObject({
    name: 'DomainError',
    message: 'not-gate-access',
  });
});
