import type { Engine } from '../engine/runtime.ts';

export const { engine } = globalThis as unknown as { engine: Engine };

/** Gives the bundle globals that a phone has before it starts. */
export const provide = (globals: object) => void Object.assign(globalThis, globals);

/** A global that the bundle has set. */
export const bundleGlobal = <Value>(name: string): Value => Reflect.get(globalThis, name);

export const microtask = (job: () => void) => void Promise.resolve().then(job);

export function describeFailure(failure: unknown): string {
  const { stack = '' } = Object(failure) as Partial<Error>;
  return stack.includes(String(failure)) ? stack : `${failure}\n${stack}`;
}

provide({
  HermesInternal: {
    hasPromise: () => true,
    enqueueJob: microtask,
    // The engine's process hears of rejections itself.
    enablePromiseRejectionTracker() {},
  },
});
