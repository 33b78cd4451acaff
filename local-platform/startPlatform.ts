import { spawn } from 'node:child_process';
import { platformSettings } from './settings.ts';

/** A small platform of one's own: where it is, and how to give it orders. */
export type Platform = {
  origin: string;
  /** Settings that send the app to this platform. */
  env: Record<string, string>;
  control: (path: string, body?: unknown, method?: string) => Promise<unknown>;
};

type Options = {
  /** Any free ones when absent. */
  port?: number;
  pushPort?: number;
  /** Its complaints go to this program's terminal. */
  isHeard?: boolean;
};

/** Returns the platform once it answers, what it says to a newcomer, and the function that ends it. */
export async function startPlatform({ port = 0, pushPort = 0, isHeard }: Options = {}) {
  const server = spawn(process.execPath, ['local-platform/main.ts'], {
    env: { ...process.env, PLATFORM_PORT: String(port), PLATFORM_PUSH_PORT: String(pushPort) },
  });
  const stop = () => void server.kill();
  process.once('exit', stop);
  if (isHeard) server.stderr.pipe(process.stderr);
  let output = '';
  const [origin, livePort] = await new Promise<[string, string]>((resolve, reject) => {
    const read = (data: Buffer) => {
      output += data;
      const [, address, live] = /(http:\S+), live updates on port (\d+)/.exec(output) ?? [];
      if (address && live) resolve([address, live]);
    };
    server.stdout.on('data', read);
    server.stderr.on('data', read);
    server.once('exit', () => reject(new Error(`The local platform did not start.\n${output}`)));
  });
  const env = platformSettings(origin, livePort);
  const control = async (path: string, body?: unknown, method = 'POST') => {
    const answer = await fetch(`${origin}/control/${path}`, {
      method: body === undefined ? 'GET' : method,
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    return answer.json();
  };
  const platform: Platform = { origin, env, control };
  return { platform, welcome: output, stop };
}

/**
 * Ends each test that drives the app: it fails when the app has asked for one address without pause.
 * A test that makes it do so gives the order itself.
 */
export async function expectNoLoops({ control }: Platform) {
  const loops = (await control('loops/take', {})) as string[];
  if (loops.length) throw new Error(`The app asked without pause for ${loops.join(', ')}`);
}
