import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { globSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { freePort } from '../../../scripts/commands.ts';
import { PASSWORD } from '../../accounts.ts';
import { world } from '../../world.ts';

/** Where Debian's package keeps it: beside the libraries of the machine's architecture. */
const [installed] = globSync('/usr/lib/*/ejabberd-*');

export const hasEjabberd = installed !== undefined;

/** ejabberd 23 refuses the publish option "pubsub#max_items". One item is its default anyway. */
const DROP_PUBLISH_OPTIONS = `ejabberd_hooks:add(user_send_packet, <<"localhost">>, fun
  ({Packet, State}) when element(1, Packet) =:= iq ->
    Keep = fun(Child) -> element(2, Child) =/= <<"publish-options">> end,
    Trim = fun({xmlel, <<"pubsub">>, Attributes, Children}) ->
                {xmlel, <<"pubsub">>, Attributes, lists:filter(Keep, Children)};
              (Other) -> Other end,
    {setelement(7, Packet, lists:map(Trim, element(7, Packet))), State};
  (Other) -> Other end, 1).`;

const REGISTER_PEOPLE = `Password = list_to_binary(os:getenv("CHAT_PASSWORD")),
  [ok = ejabberd_auth:try_register(list_to_binary(User), <<"localhost">>, Password)
    || User <- string:tokens(os:getenv("CHAT_USERS"), " ")], io:format("ready~n").`;

/**
 * A real chat server on a free port, with the world's people and no discussions. A platform opens
 * its sessions there after the order `chat/server` with this `url`.
 */
export async function startEjabberd() {
  const port = await freePort();
  const folder = mkdtempSync(join(tmpdir(), 'ejabberd-'));
  const settings = readFileSync('local-platform/chat/ejabberd/ejabberd.yml', 'utf8');
  const settingsPath = join(folder, 'ejabberd.yml');
  writeFileSync(settingsPath, settings.replaceAll('PORT', `${port}`).replaceAll('DIR', folder));

  // Without a node name there is no cookie and no port mapper: the one HTTP port is all that listens.
  const start = ['-noinput', '+Bd', '+S', '2', '-mnesia', 'dir', '"spool"', '-s', 'ejabberd'];
  const server = spawn('erl', [...start, '-eval', DROP_PUBLISH_OPTIONS, '-eval', REGISTER_PEOPLE], {
    cwd: folder,
    env: {
      ...process.env,
      HOME: folder,
      ERL_LIBS: dirname(installed ?? ''),
      EJABBERD_CONFIG_PATH: settingsPath,
      EJABBERD_LOG_PATH: join(folder, 'ejabberd.log'),
      CHAT_USERS: world.people.map(({ external_id }) => external_id).join(' '),
      CHAT_PASSWORD: PASSWORD,
    },
  });
  const kill = () => void server.kill('SIGKILL');
  process.once('exit', kill);
  const ended = once(server, 'exit').finally(() =>
    rmSync(folder, { recursive: true, force: true }),
  );

  await new Promise<void>((resolve, reject) => {
    let output = '';
    const read = (data: Buffer) => {
      output += data;
      if (/^ready$/m.test(output)) resolve();
    };
    server.stdout.on('data', read);
    server.stderr.on('data', read);
    ended.then(() => reject(new Error(`ejabberd did not start.\n${output}`)), reject);
  });
  const stop = async () => {
    kill();
    await ended;
  };
  return { url: `http://127.0.0.1:${port}/http-bind`, stop };
}
