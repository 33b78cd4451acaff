import { startPlatformStub } from '../../api/platformStub';
import { waitFor } from '../../api/waitFor';
import { createAppStore } from '../../store/store';
import { managePush } from '../posts/requests';
import { feedLoad, fetchFlux } from './requests';
import { getAnchor } from './selectors';

const SPHERE = 'abc';
const PER_PAGE = 10;
const platform = startPlatformStub();

test('a post published long after it was written stands on top, and the older ones follow below', async () => {
  const scheduled = 5;
  const feed = Array.from({ length: 30 }, (_, at) => 30 - at).filter((id) => id !== scheduled);
  const post = (id: number) => ({ id, timestamp: id === scheduled ? 100 : id });
  platform.answer = ({ url }) => {
    const { pathname, searchParams } = new URL(url, platform.address);
    if (!pathname.endsWith('/flux')) return { body: { result: post(scheduled) } };
    const rest = feed.slice(feed.indexOf(Number(searchParams.get('last_message_id'))) + 1);
    const messages = rest.slice(0, PER_PAGE).map(post);
    return { body: { result: { messages, pagination: { total: rest.length } } } };
  };
  const { dispatch, getState } = createAppStore();
  const expirationTimestamp = Date.now() / 1000 + 86_400;
  dispatch({
    type: 'auth/loginSucceed',
    payload: { login: 'anna', auth_token: 'token', expirationTimestamp },
  });
  dispatch({ type: 'CREATE_SPHERE', externalId: SPHERE, sphere: { external_id: SPHERE } });
  const shown = () => getState().spheres.byId[SPHERE]?.trunes ?? [];
  const load = (last_message_id?: number) => {
    dispatch(fetchFlux({ last_message_id }, SPHERE));
    return waitFor(() => getState().loads[feedLoad(SPHERE)] === 'done');
  };

  await load();
  feed.unshift(scheduled);
  dispatch(managePush('addTrune', { truneId: scheduled, externalId: SPHERE }));
  await waitFor(() => shown()[0] === scheduled);
  for (let page = 2; page <= 3; page += 1) {
    await load(getAnchor(shown(), getState().spherePage[SPHERE]?.loaded ?? []));
  }
  expect(shown()).toEqual(feed);

  feed.shift();
  await load();
  expect(shown()).toEqual(feed);
});
