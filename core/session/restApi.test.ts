import { startPlatformStub } from '../api/platformStub';
import { RestApi } from './restApi';

const platform = startPlatformStub();

test.each([
  [null, []],
  [[null, 'NEWS'], ['NEWS']],
  [{ 1: 'NEWS' }, expect.any(TypeError)],
])('a list that comes as %j', async (result, outcome) => {
  platform.answer = () => ({ body: { result } });
  expect(await RestApi.me.notices.get('t').catch((error) => error)).toEqual(outcome);
});
