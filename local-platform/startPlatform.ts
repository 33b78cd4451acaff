import { spawn } from 'node:child_process';
import { platformSettings } from './settings.ts';

/** A small platform of one's own: where it is, and how to give it orders. */
export type Platform = {
  origin: string;
  /** Settings that send the app to this platform. */
  env: Record<string, string>;
  control: (path: string, body?: unknown) => Promise<unknown>;
};

/** Returns the platform once it answers, and the function that ends it. */
export async function startPlatform(): Promise<{ platform: Platform; stop: () => void }> {
  const server = spawn('node', ['local-platform/main.ts'], {
    env: { ...process.env, PLATFORM_PORT: '0', PLATFORM_PUSH_PORT: '0' },
  });
  const stop = () => void server.kill();
  process.once('exit', stop);
  const [origin, pushPort] = await new Promise<[string, string]>((resolve, reject) => {
    let output = '';
    const read = (data: Buffer) => {
      output += data;
      const [, address, port] = /(http:\S+), live updates on port (\d+)/.exec(output) ?? [];
      if (address && port) resolve([address, port]);
    };
    server.stdout.on('data', read);
    server.stderr.on('data', read);
    server.once('exit', () => reject(new Error(`The local platform did not start.\n${output}`)));
  });
  const env = platformSettings(origin, pushPort);
  const control = async (path: string, body?: unknown) => {
    const answer = await fetch(`${origin}/control/${path}`, {
      method: body === undefined ? 'GET' : 'POST',
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    return answer.json();
  };
  return { platform: { origin, env, control }, stop };
}
