import { Client } from './client';
import { TEST_OPTIONS } from './testing/options';
import { body, startScriptedServer } from './testing/scriptedServer';

const pass = () => jest.advanceTimersByTimeAsync(150);

test('without a DOM the client writes and reads stanzas, and sets none up for others', async () => {
  const server = startScriptedServer();
  const callbacks = { onHandleGroupMessage: jest.fn(), onConnectionStatus_Disconnected: jest.fn() };
  const client = Client.create({ ...TEST_OPTIONS, callbacks });
  await client.connectWithSession();
  client.sendMessage('team', 'a < b');
  await pass();
  expect(server.having('<body>a &lt; b</body>')).toHaveLength(1);

  const message = '<body>é\u2028&amp;</body>';
  const from = 'team@muc.localhost/Bob';
  server.open[0]?.finish(
    200,
    body(`<message from="${from}" type="groupchat">${message}</message>`),
  );
  expect(callbacks.onHandleGroupMessage).toHaveBeenCalledWith(
    expect.objectContaining({ body: 'é\u2028&amp;' }),
  );
  expect([typeof document, typeof DOMParser]).toEqual(['undefined', 'undefined']);

  await pass();
  server.open[0]?.finish(200, '<body type="terminate" type="terminate"/>');
  expect(callbacks.onConnectionStatus_Disconnected).toHaveBeenCalledWith('bad-format');
});
