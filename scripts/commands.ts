import { type ChildProcess, spawn } from 'node:child_process';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

const environment = {
  ...process.env,
  // A build never waits for the network.
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
};

type Settings = { env?: Record<string, string>; quiet?: boolean };

/** Starts a program that ends with this one. */
export function start(command: string, { env, quiet }: Settings = {}): ChildProcess {
  const child = spawn(command, {
    shell: true,
    stdio: quiet ? ['ignore', 'pipe', 'pipe'] : ['ignore', 'inherit', 'inherit'],
    env: { ...environment, ...env },
    detached: true,
  });
  const end = () => {
    try {
      if (child.pid) process.kill(-child.pid);
    } catch {
      // It has ended already.
    }
  };
  process.once('exit', end);
  child.once('exit', () => process.off('exit', end));
  return child;
}

/** Runs a program to its end. With `quiet` its words are shown only when it fails. */
export function run(command: string, settings: Settings = {}): Promise<void> {
  const child = start(command, settings);
  let output = '';
  child.stdout?.on('data', (data) => {
    output += data;
  });
  child.stderr?.on('data', (data) => {
    output += data;
  });
  return new Promise((resolve, reject) => {
    child.once('close', (code) => {
      if (code === 0) return resolve();
      reject(new Error(`${output}\n"${command}" ended with ${code ?? 'a signal'}`));
    });
  });
}

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.once(signal, () => process.exit(130));
}

/** A port of this machine that nothing listens on: any, or the first from `wanted` on. */
export async function freePort(wanted = 0): Promise<number> {
  const port = await probe(wanted, '127.0.0.1');
  return port && (await probe(port, 'localhost')) ? port : freePort(wanted && wanted + 1);
}

function probe(port: number, host: string): Promise<number | null> {
  return new Promise((resolve, reject) => {
    const server = createServer().once('error', (failure: NodeJS.ErrnoException) =>
      failure.code === 'EADDRINUSE' ? resolve(null) : reject(failure),
    );
    server.listen(port, host, () => {
      const taken = (server.address() as AddressInfo).port;
      server.close(() => resolve(taken));
    });
  });
}
