/*
 * Checks how a failing platform is reported: the same body with status 500 is a `NetworkError` for
 * the two requests that decide about the session and a `DomainError` for another, while a 403 is a
 * `DomainError` for all three.
 */
import { startPlatformStub } from '../api/platformStub';
import { RestApi } from './restApi';

const platform = startPlatformStub();

test.each([
  ['the renewal', () => RestApi.person.statusAuthByToken('t', 'ana'), 'NetworkError'],
  ['the admission check', () => RestApi.purgatory.canPassRootPurgatory('t'), 'NetworkError'],
  ['any other request', () => RestApi.me.get('t'), 'DomainError'],
])('a platform in trouble answers %s', async (_, ask, name) => {
  const body = { error: { code: 1, message: 'internal' } };
  platform.answer = () => ({ status: 500, body });
  await expect(ask()).rejects.toMatchObject({ name });
  platform.answer = () => ({ status: 403, body });
  await expect(ask()).rejects.toMatchObject({ name: 'DomainError' });
});
