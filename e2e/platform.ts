import { spawn } from 'node:child_process';
import { freePort } from '../scripts/commands.ts';

/** A small platform of one's own: where it is, and how to give it orders. */
export type Platform = {
  origin: string;
  /** Settings that send the app to this platform. */
  env: Record<string, string>;
  control: (path: string, body?: unknown) => Promise<unknown>;
};

/** Returns the platform once it answers, and the function that ends it. */
export async function startPlatform(): Promise<{ platform: Platform; stop: () => void }> {
  const [port, pushPort] = [await freePort(), await freePort()];
  const origin = `http://localhost:${port}`;
  const server = spawn('node', ['local-platform/main.ts'], {
    env: { ...process.env, PLATFORM_PORT: String(port), PLATFORM_PUSH_PORT: String(pushPort) },
    stdio: 'ignore',
  });
  const stop = () => void server.kill();
  process.once('exit', stop);
  const isUp = () =>
    fetch(`${origin}/reachability`).then(
      () => true,
      () => false,
    );
  for (let tries = 0; !(await isUp()); tries += 1) {
    if (tries === 100) throw new Error('The local platform did not start.');
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  const env = {
    API_BASIC_URL: `${origin}/api`,
    BASIC_URL: origin,
    REACHABILITY_URL: `${origin}/reachability`,
    PUSH_PORT: String(pushPort),
    OAUTH2_TOKEN: `${origin}/oauth/token`,
    OAUTH2_REVOKE: `${origin}/oauth/revoke`,
    OAUTH2_AUTHORIZE: `${origin}/oauth/authorize`,
    SENTRY_DSN: `http://local@localhost:${port}/1`,
  };
  const control = async (path: string, body?: unknown) => {
    const answer = await fetch(`${origin}/control/${path}`, {
      method: body === undefined ? 'GET' : 'POST',
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    return answer.json();
  };
  return { platform: { origin, env, control }, stop };
}
