import { bundleGlobal } from './engine.ts';

type Emitter = { emit(name: string, value: unknown): void };

/** An event of a turbo module. */
export const emit = (name: string, value: unknown) =>
  bundleGlobal<Emitter | undefined>('__rctDeviceEventEmitter')?.emit(name, value);
