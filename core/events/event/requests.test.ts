import { startPlatformStub } from '../../api/platformStub';
import { waitFor } from '../../api/waitFor';
import { createAppStore } from '../../store/store';
import { accept, fetchEvent } from './requests';

const platform = startPlatformStub();

test('a booking stays when an answer lands that set out before it', async () => {
  const store = createAppStore();
  const expirationTimestamp = Date.now() / 1000 + 86_400;
  const session = { login: 'anna', auth_token: 'token', expirationTimestamp };
  store.dispatch({ type: 'auth/loginSucceed', payload: session });
  const event = (my_choice: string) => ({ id: 5, name: 'Concert', answers: { my_choice } });
  store.dispatch({ type: 'SET_EVENT', event: event('') });
  const choice = () => store.getState().events.byId[5]?.answers?.my_choice;

  let isBooked = false;
  let answerFirst = () => {};
  platform.answer = ({ url }, response) => {
    if (url.includes('/event/accept')) isBooked = true;
    if (!url.includes('/event/get')) return { body: { result: null } };
    const body = { result: event(isBooked ? 'accept' : '') };
    if (isBooked) return { body };
    answerFirst = () => response.end(JSON.stringify(body));
  };
  const loaded = store.dispatch(fetchEvent(5));
  await waitFor(() => platform.received.length === 1);
  await store.dispatch(accept({ id: 5, truneId: 7, externalId: 'abc' }));
  expect(choice()).toBe('accept');
  const seen = new Set<unknown>();
  store.subscribe(() => seen.add(choice()));
  answerFirst();
  await loaded;
  expect([...seen]).toEqual(['accept']);
});
