import { noteCall } from './driver.ts';

export const nothing = () => undefined;

/** An asynchronous function with one answer. */
export const resolving = (value?: unknown) => async () => value;

export const withConstants = (constants: object, functions?: object) => ({
  getConstants: () => constants,
  ...functions,
});

/** A function that the module doesn't have notes its call, and answers with nothing. */
export function standIn<Module extends object>(name: string, module: Module): Module {
  return new Proxy(module, {
    get(_, key) {
      const isFunction = typeof key === 'string' && key !== 'then' && /^[a-z]/.test(key);
      if (key in module || !isFunction) return Reflect.get(module, key);
      return (...args: unknown[]) => {
        noteCall(`${name}.${key}`, ...args.filter((each) => typeof each !== 'object'));
        return key.endsWith('Async') ? Promise.resolve() : undefined;
      };
    },
  });
}
