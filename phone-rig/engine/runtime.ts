import { readFileSync } from 'node:fs';
import { stripTypeScriptTypes } from 'node:module';
import { dirname, resolve } from 'node:path';
import { createContext, runInContext, SourceTextModule } from 'node:vm';
import { HERMES_LACKS } from './lacks.ts';

/** The global `engine` of a runtime: all that the native side has of Node.js. */
export type Engine = {
  /** Whether this is the runtime that animates. */
  isUi: boolean;
  evaluate(code: string, filename: string): unknown;
  /** Hands a message to the other runtime, and returns its answer. */
  askOtherRuntime(message: string): string;
  readLine(): string;
  writeLine(line: string): void;
  /** For how many milliseconds the engine has worked. */
  measureWork(): number;
  /** The bytes that a collection leaves. */
  measureHeap(): number;
};

/**
 * A bare JavaScript runtime, with the exports of the native side's `entry`. That side is loaded into
 * it, so that the arrays, promises and errors that it hands to the app are the app's own.
 */
export async function createRuntime<Exports>(entry: string, given: Omit<Engine, 'evaluate'>) {
  const evaluate = (code: string, filename: string): unknown =>
    runInContext(code, context, { filename });
  const engine: Engine = { ...given, evaluate };
  const context = createContext({ atob, btoa, TextEncoder, TextDecoder, engine });
  for (const name of HERMES_LACKS) evaluate(`delete ${name}`, 'lacks');

  const modules = new Map<string, SourceTextModule>();
  const read = (identifier: string) => {
    const source = () => stripTypeScriptTypes(readFileSync(identifier, 'utf8'));
    const module =
      modules.get(identifier) ?? new SourceTextModule(source(), { context, identifier });
    modules.set(identifier, module);
    return module;
  };
  const main = read(resolve(import.meta.dirname, entry));
  await main.link((path, { identifier }) => read(resolve(dirname(identifier), path)));
  await main.evaluate();
  return main.namespace as Exports;
}
