import { NativeConfig } from '../config/nativeConfig';
import { type Gap, onGapEnd } from './gaps';
import { pressAnswer } from './latestAnswer';
import { startPlatformStub } from './platformStub';
import { client, isGateConnexion } from './restClient';
import { waitFor } from './waitFor';

let mockIsReachable = true;
jest.mock('./networkManager', () => ({ testPlatform: async () => mockIsReachable }));

const platform = startPlatformStub();

const expired = { code: 3, message: 'password-expired', data: { token: 'renewal' } };

test.each([
  [200, { result: null }, { data: null }],
  [200, { result: 1, error: expired }, { data: 1 }],
  [200, {}, { data: undefined }],
  [200, { error: expired }, { name: 'DomainError', ...expired }],
  [403, { error: expired }, { name: 'DomainError', ...expired }],
  [502, 'Bad gateway', { name: 'NetworkError', status: 502, url: '/a' }],
  [500, { result: 1 }, { name: 'NetworkError', status: 500 }],
  // A hotel's sign-in page mustn't pass for the end of a session, or for a write that arrived.
  [200, '\n<!doctype html>', { name: 'NetworkError', status: 200 }],
])('status %d with %j', async (status, body, outcome) => {
  platform.answer = () => ({ status, body });
  const answer = await client()
    .get('/a')
    .catch((error) => error);
  expect(answer).toMatchObject(outcome);
  expect(platform.received).toHaveLength(1);
});

test('a request carries its query, its token and its body', async () => {
  platform.answer = () => ({ body: { result: null } });
  await client({ accessToken: 't' }).get('/a', { params: { with_suggestion: true } });
  await client().put('/a', { id: 1 });
  expect(platform.received).toMatchObject([
    { url: '/api/a?with_suggestion=true', headers: { authorization: 'Bearer t' } },
    { method: 'PUT', body: '{"id":1}', headers: { 'content-type': 'application/json' } },
  ]);
  expect(platform.received[1]?.headers).not.toHaveProperty('authorization');
});

test('an answer that a press has overtaken is asked for again', async () => {
  platform.answer = (_, response) => {
    if (platform.received.length > 1) return { body: { result: 'after' } };
    pressAnswer(async () => {}).then(() => response.end(JSON.stringify({ result: 'before' })));
  };
  expect(await client().get('/a')).toMatchObject({ data: 'after' });
});

test.each([
  ['asked for once more', true, 1, { data: 'late' }, 2],
  ['given up after that', true, 9, { name: 'NetworkError' }, 2],
  ['missed without a platform', false, 1, { name: 'NetworkError' }, 1],
])('a lost answer is %s', async (_, isReachable, losses, outcome, count) => {
  mockIsReachable = isReachable;
  platform.answer = (_, response) => {
    if (platform.received.length > losses) return { body: { result: 'late' } };
    response.destroy();
  };
  const answer = await client()
    .get('/a')
    .catch((error) => error);
  expect(answer).toMatchObject(outcome);
  expect(platform.received).toHaveLength(count);
});

test('a press may have arrived though a gateway gave up: what is open catches up', async () => {
  mockIsReachable = true;
  platform.answer = () => ({ status: 504, body: '<html>Gateway Timeout' });
  const ended: Gap[] = [];
  onGapEnd((gap) => ended.push(gap));
  await expect(pressAnswer(() => client().post('/a'))).rejects.toMatchObject({ status: 504 });
  await waitFor(() => ended.length > 0);
  expect(ended).toEqual(['press']);
});

test('a build has a gate unless it talks to a public platform', () => {
  const { API_BASIC_URL, PUBLIC_API_URLS } = NativeConfig;
  NativeConfig.PUBLIC_API_URLS = `https://one.example/api, ${API_BASIC_URL}`;
  expect(isGateConnexion()).toBe(false);
  NativeConfig.PUBLIC_API_URLS = PUBLIC_API_URLS;
  expect(isGateConnexion()).toBe(true);
});
