import { startPlatformStub } from '../../api/platformStub';
import { waitFor } from '../../api/waitFor';
import { createAppStore } from '../../store/store';
import { dayLoad, getCalendar, getCalendarSelector, listDay, listMore } from './requests';

const platform = startPlatformStub();

test('a page that says nothing of further ones is the last', async () => {
  const store = createAppStore();
  const expirationTimestamp = Date.now() / 1000 + 86_400;
  const session = { login: 'anna', auth_token: 'token', expirationTimestamp };
  store.dispatch({ type: 'auth/loginSucceed', payload: session });
  const first = { calendar: [], events: [{ id: 1 }], pagination: { total: 2, lastId: 1 } };
  platform.answer = ({ url }) => ({
    body: { result: url.includes('/event/calendar') ? first : { events: [{ id: 2 }] } },
  });

  const owner = { place: 'Calendar-1', sphereExtId: 'abc' };
  const month = { month: 6, year: 2025 };
  await store.dispatch(getCalendar(owner, month));
  store.dispatch(listMore(owner, month));
  const agenda = () => getCalendarSelector(store.getState(), owner).agenda;
  await waitFor(() => agenda().events.length === 2);
  expect(agenda().loadMore).toBe(false);

  await store.dispatch(listDay(owner, '1748728800'));
  expect(store.getState().loads[dayLoad(owner)]).toBe('done');
});
