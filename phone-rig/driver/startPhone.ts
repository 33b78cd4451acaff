/*
 * Puts a whole phone together: an engine process that runs the bundle, and the screen, network,
 * finger and user around it. The engine waits until `serve` gives it the answers and orders that
 * connect it to these parts. What the app saves, calls and complains of gathers in three
 * collections made here. Tests act through the returned object, and must call `stop` to end the
 * process and its sockets.
 */
import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import type { Platform } from '../../local-platform/startPlatform.ts';
import { findBundle } from '../bundles.ts';
import { type Complaint, deliver, type Opening, type System } from '../protocol.ts';
import { startEngine } from './engineProcess.ts';
import { createFinger } from './finger.ts';
import { readAloud } from './listener.ts';
import { createNetwork } from './network.ts';
import { createScreen } from './screen.ts';
import { createUser } from './user.ts';

export type Phone = ReturnType<typeof startPhone>;

/** Starts the release on a phone that reaches this platform. The flags are those of its engine. */
export function startPhone(
  os: System,
  platform: Platform,
  opening: Opening = {},
  flags?: string[],
) {
  // A copy, so that what the app saves doesn't alter the caller's `opening`. The same object is
  // handed out below and shows later writes.
  const saved = structuredClone(opening.saved ?? { texts: {}, secrets: {} });
  const complaints: Complaint[] = [];
  const calls: [name: string, ...args: unknown[]][] = [];
  // An app on a full phone reports it.
  const excused = opening.freeBytes === undefined ? [] : [/Failed to set value for key/];
  // The patterns are tried when a complaint arrives, so `excuse` has to be called before the app
  // complains.
  const complain = (complaint: Complaint) => {
    if (!excused.some((pattern) => pattern.test(complaint.text))) complaints.push(complaint);
  };
  const engine = startEngine(findBundle(os), flags);
  const screen = createScreen(complain);
  const network = createNetwork(platform, engine);
  const finger = createFinger(engine);

  engine.serve(
    {
      phone: () => ({ ...opening, os, saved }),
      mount: screen.mount,
      animate: screen.animate,
      intl(kind, locales, options, method, args) {
        // Makes, say, a `NumberFormat` from its name. Options left out arrive from JSON as null,
        // which Intl's constructors reject, hence the turn to undefined.
        const helper = Reflect.construct(Reflect.get(Intl, kind), [locales, options ?? undefined]);
        return deliver(helper as object, [method, ...args]);
      },
      // Turns a name such as `SHA-256` into `SHA256`, the form without a hyphen that goes to
      // `createHash`.
      digest: (algorithm, text, encoding) =>
        createHash(algorithm.replace('-', '')).update(text).digest(encoding),
      picture: () => readFileSync('src/pictures/icon.png', 'base64'),
    },
    {
      ...network.orders,
      complain,
      call: (name, args) => void calls.push([name, ...args]),
      save(place, key, value) {
        saved[place][key] = value;
      },
      command(tag, name, [x, y]) {
        calls.push([name]);
        const view = screen.view(tag);
        if (view && name === 'scrollTo') finger.scrollTo(view, Number(x), Number(y));
        // Infinity is cut down to the last possible offset by the finger, which also fires the
        // scroll event that the app expects.
        if (view && name === 'scrollToEnd') finger.scrollTo(view, 0, Infinity);
      },
    },
  );

  return {
    ...createUser({ engine, screen, finger, complaints, isNetworkQuiet: network.isQuiet }),
    screen,
    tap: finger.tap,
    scrollOn: finger.scrollOn,
    saved,
    /** The native functions that the app has called, those of views among them. */
    calls,
    listen: () => readAloud(os, screen.root),
    requests: network.requests,
    rewriteAnswers: network.rewriteAnswers,
    tell: engine.tell,
    measureHeap: () => engine.ask('heap'),
    /** A complaint that the test brings about on purpose. */
    excuse: (pattern: RegExp) => void excused.push(pattern),
    stop() {
      engine.stop();
      network.close();
    },
  };
}
