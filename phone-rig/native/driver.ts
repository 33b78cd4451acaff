/*
 * Links this runtime to the driver, with one JSON array on each line. `askDriver` blocks until its
 * reply comes and puts the orders it meets meanwhile into `inbox`, which `nextOrder` empties
 * before it reads on.
 */
import type { Complaint, DriverAnswers, DriverOrders, Message, NativeOrders } from '../protocol.ts';
import { describeFailure, engine } from './engine.ts';

const inbox: Message[] = [];
const write = (...message: Message) => engine.writeLine(JSON.stringify(message));
const read = (): Message => JSON.parse(engine.readLine());

export function tellDriver<Name extends keyof DriverOrders>(
  name: Name,
  ...args: Parameters<DriverOrders[Name]>
) {
  write('order', name, ...args);
}

export function askDriver<Name extends keyof DriverAnswers>(
  name: Name,
  ...args: Parameters<DriverAnswers[Name]>
) {
  write('question', name, ...args);
  for (;;) {
    const message = read();
    // Replies carry no number: one question is open at a time, so the next reply belongs to it.
    if (message[0] === 'reply') return message[1] as ReturnType<DriverAnswers[Name]>;
    inbox.push(message);
  }
}

/** An order of the native side to itself, for a later turn. */
export function enqueue<Name extends keyof NativeOrders>(
  name: Name,
  ...args: Parameters<NativeOrders[Name]>
) {
  inbox.push([name, ...args]);
}

export const nextOrder = () => inbox.shift() ?? read();

export const complainOf = (kind: Complaint['kind'], failure: unknown) =>
  tellDriver('complain', { kind, text: describeFailure(failure).trim() });

/** Tests find it in `phone.calls`. */
export const noteCall = (name: string, ...args: unknown[]) => tellDriver('call', name, args);

/**
 * Asked while the module loads, so the driver must reply before any module that imports this one
 * can run.
 */
export const phone = askDriver('phone');
export const isIos = phone.os === 'ios';
