// The only way between the app's runtime and the one that animates: texts, answered at once.
import { type AnimatedStyles, deliver, type Message } from '../../protocol.ts';
import { describeFailure, engine } from '../engine.ts';

/** Values, worklets and lists of arguments go by their ids: see values.ts. */
export type UiSide = {
  install(unpackers: string[]): void;
  readCell(cell: string): string;
  writeCell(cell: string, value: string): void;
  /**
   * Gives the id of the result, or undefined when the result has none.
   */
  run(worklet: string): string | undefined;
  /**
   * Both are ids of lists: the worklets, and one list of arguments for each.
   */
  schedule(worklets: string, args: string): void;
  scheduleOne(worklet: string): void;
  event(worklet: string, event: object): void;
  frame(): void;
};

export type AppSide = {
  callLater(callback: string, args?: string): void;
  crash(text: string): void;
  animate(styles: AnimatedStyles): void;
};

/**
 * What this runtime offers to the other. `serve` adds to the same object, so it can be called more
 * than once.
 */
const served = {};

export const serve = <Side extends object>(functions: Side) =>
  void Object.assign(served, functions);

/**
 * A failure is returned as text and not thrown. An undefined value vanishes from the JSON, `{}`,
 * and is read as undefined again on the other side.
 */
export function answerOtherRuntime(message: string): string {
  try {
    return JSON.stringify({ value: deliver(served, JSON.parse(message)) });
  } catch (failure) {
    return JSON.stringify({ failure: describeFailure(failure) });
  }
}

export function askOtherRuntime(...message: Message): unknown {
  const { value, failure } = JSON.parse(engine.askOtherRuntime(JSON.stringify(message)));
  if (failure) throw new Error(failure);
  return value;
}

/**
 * A side that asks itself calls its functions directly, without JSON. This lets the same proxy
 * work in both runtimes.
 */
const askSide = (isOwn: boolean, message: Message) =>
  isOwn ? deliver(served, message) : askOtherRuntime(...message);

export const askUi = <Name extends keyof UiSide>(name: Name, ...args: Parameters<UiSide[Name]>) =>
  askSide(engine.isUi, [name, ...args]) as ReturnType<UiSide[Name]>;

export const tellApp = <Name extends keyof AppSide>(
  name: Name,
  ...args: Parameters<AppSide[Name]>
) => void askSide(!engine.isUi, [name, ...args]);
