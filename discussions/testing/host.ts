import { Client } from '../client';
import type { ClientCallbacks, ClientOptions } from '../types';
import { provideDom } from '../xmpp/dom.ts';
import { TEST_OPTIONS } from './options';

// Node.js has no DOM either.
provideDom();

type Name = keyof ClientCallbacks;
type Report<Callback extends Name> = Parameters<NonNullable<ClientCallbacks[Callback]>>;

/** Waits until `read` gives something, and returns that. */
export async function until<Value>(read: () => Value, seconds = 20): Promise<NonNullable<Value>> {
  for (let tries = 0; tries < seconds * 100; tries += 1) {
    const value = read();
    if (value) return value;
    await new Promise((resolve) => setTimeout(resolve, 10));
  }
  throw new Error(`Waited in vain for ${read}`);
}

/** A client, and a host that writes down all it is told. */
export function createHost(changes: Partial<ClientOptions> = {}) {
  const options = { ...TEST_OPTIONS, ...changes };
  const reports: [Name, ...unknown[]][] = [];
  const callbacks = new Proxy(options.callbacks, {
    get:
      (own, name: Name) =>
      (...data: unknown[]) => {
        reports.push([name, ...data]);
        (own[name] as ((...data: unknown[]) => void) | undefined)?.(...data);
      },
  });
  const client = Client.create({ ...options, callbacks });

  const told = <Callback extends Name>(name: Callback) =>
    reports.filter(([each]) => each === name).map(([, ...data]) => data as Report<Callback>);

  /** The first such report, past or to come. */
  async function hears<Callback extends Name>(
    name: Callback,
    fits: (...data: Report<Callback>) => unknown = () => true,
  ) {
    return until(() => told(name).find((data) => fits(...data))).catch(() => {
      const heard = reports.slice(-15).map((report) => JSON.stringify(report));
      throw new Error(`${options.me.login} never heard ${name} ${fits}, but:\n${heard.join('\n')}`);
    });
  }

  return {
    client,
    told,
    hears,
    names: () => reports.map(([name]) => name),
    forget: () => void reports.splice(0),
  };
}

export type Host = ReturnType<typeof createHost>;
