import { spawn } from 'node:child_process';
import { createInterface } from 'node:readline';
import {
  type DriverAnswers,
  type DriverOrders,
  deliver,
  type Message,
  type NativeAnswers,
  type NativeOrders,
} from '../protocol.ts';

/** Node.js loads modules into a bare runtime only under this flag, and warns of it. */
const FLAGS = ['--experimental-vm-modules', '--disable-warning=ExperimentalWarning'];

export type EngineProcess = ReturnType<typeof startEngine>;

/** Runs a bundle in a process of its own, which waits for `serve` before it begins. */
export function startEngine(bundle: string, flags: string[] = []) {
  const main = `${import.meta.dirname}/../engine/main.ts`;
  const child = spawn(process.execPath, [...FLAGS, ...flags, main, bundle], {
    stdio: ['pipe', 'pipe', 'inherit'],
  });
  // Timers and answers may come after the end.
  child.stdin.on('error', () => {});
  const write = (...message: Message) => void child.stdin.write(`${JSON.stringify(message)}\n`);
  const ended = new Promise<void>((resolve) => child.once('close', () => resolve()));
  const asked: PromiseWithResolvers<unknown>[] = [];

  const tell = <Name extends keyof NativeOrders>(
    name: Name,
    ...args: Parameters<NativeOrders[Name]>
  ) => write(name, ...args);

  async function ask<Name extends keyof NativeAnswers>(
    name: Name,
    ...args: Parameters<NativeAnswers[Name]>
  ) {
    const answer = Promise.withResolvers();
    tell('ask', asked.push(answer) - 1, name, args);
    ended.then(() => answer.reject(new Error('The engine has ended')));
    return (await answer.promise) as Awaited<ReturnType<NativeAnswers[Name]>>;
  }

  const ownOrders: Pick<DriverOrders, 'timer' | 'answer'> = {
    timer: (id, delay) => void setTimeout(() => tell('timer', id), delay).unref(),
    answer: (id, value, failure) =>
      failure ? asked[id]?.reject(new Error(failure)) : asked[id]?.resolve(value),
  };

  function serve(answers: DriverAnswers, orders: Omit<DriverOrders, keyof typeof ownOrders>) {
    const allOrders = { ...orders, ...ownOrders };
    createInterface({ input: child.stdout }).on('line', (line) => {
      // The last line of a stopped engine may be cut off.
      if (child.killed) return;
      const [kind, ...message]: [string, ...Message] = JSON.parse(line);
      if (kind === 'question') write('reply', deliver(answers, message));
      else deliver(allOrders, message);
    });
  }

  return { tell, ask, serve, stop: () => void child.kill() };
}
