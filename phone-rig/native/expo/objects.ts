// The classes that Expo's modules and their objects descend from.

type Listener = (...args: unknown[]) => void;

const listeners = new WeakMap<object, Map<string, Set<Listener>>>();

function listenersOf(owner: object, name: string) {
  const byName = listeners.get(owner) ?? new Map<string, Set<Listener>>();
  const ofName = byName.get(name) ?? new Set();
  listeners.set(owner, byName.set(name, ofName));
  return ofName;
}

export class EventEmitter {
  /** One that is made for a module hears that module's events. */
  constructor(module?: unknown) {
    if (!(module instanceof EventEmitter)) return;
    const shared = listeners.get(module) ?? new Map();
    listeners.set(module, shared).set(this, shared);
  }
  addListener(name: string, listener: Listener) {
    listenersOf(this, name).add(listener);
    return { remove: () => this.removeListener(name, listener) };
  }
  removeListener(name: string, listener: Listener) {
    listenersOf(this, name).delete(listener);
  }
  removeAllListeners(name: string) {
    listenersOf(this, name).clear();
  }
  emit(name: string, ...args: unknown[]) {
    for (const listener of [...listenersOf(this, name)]) listener(...args);
  }
}

export class NativeModule extends EventEmitter {}

export class SharedObject extends EventEmitter {
  release() {}
}

export class SharedRef extends SharedObject {}

/** A class of native objects that have these methods and no others. */
export function sharedClass(methods: object = {}) {
  class Shared extends SharedObject {}
  Object.assign(Shared.prototype, methods);
  return Shared;
}
