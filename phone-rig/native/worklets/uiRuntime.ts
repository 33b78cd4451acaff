// The runtime that animates. Worklets run here from their own source, as on a phone.
import type { Props } from '../../protocol.ts';
import { describeFailure, engine, provide } from '../engine.ts';
import { serve, tellApp, type UiSide } from './channel.ts';
import { workletsProxy } from './proxy.ts';
import { type Callable, findId, unpack, unpackFunction } from './values.ts';

export { answerOtherRuntime } from './channel.ts';

/**
 * From a cell's id to the id of its value. Both runtimes read and write here, so they share one
 * state.
 */
const cells = new Map<string, string>();
const jobs: (() => void)[] = [];
const draws: Callable[] = [];

/**
 * Reports a failure to the app as a crash instead of throwing it, so one bad worklet doesn't stop
 * those after it.
 */
function guarded(work: () => void) {
  try {
    work();
  } catch (failure) {
    tellApp('crash', describeFailure(failure));
  }
}

serve<UiSide>({
  install(unpackers) {
    for (const code of unpackers) (engine.evaluate(code, 'unpacker') as Callable)();
  },
  readCell: (cell) => String(cells.get(cell)),
  writeCell: (cell, value) => void cells.set(cell, value),
  // Not guarded, unlike the others: the caller waits for the result, so a failure must go back to
  // it.
  run: (worklet) => findId(unpackFunction(worklet)()),
  schedule(worklets, args) {
    jobs.push(() => {
      // Unpacked only when the frame comes. Worklets and lists are matched by place, and a worklet
      // without a list is called with no arguments.
      const lists = unpack(args) as unknown[][];
      for (const [at, worklet] of (unpack(worklets) as Callable[]).entries()) {
        guarded(() => worklet(...(lists[at] ?? [])));
      }
    });
  },
  scheduleOne: (worklet) => void jobs.push(() => unpackFunction(worklet)()),
  event: (worklet, event) => guarded(() => unpackFunction(worklet)(Date.now(), event)),
  frame() {
    // `splice(0)` empties the list before the work starts, so a job added by a job waits for the
    // next frame. Jobs go before draws: a draw that a job requests still runs in this frame.
    for (const job of jobs.splice(0)) guarded(job);
    for (const draw of draws.splice(0)) guarded(() => draw(Date.now()));
  },
});

type Update = { shadowNodeWrapper: { tag: number }; updates: Props };

provide({
  global: globalThis,
  _WORKLET: true,
  __DEV__: false,
  __RUNTIME_KIND: 2,
  __RUNTIME_NAME: 'UI',
  __workletsModuleProxy: workletsProxy,
  _createSerializableArray: workletsProxy.createSerializableArray,
  _createSerializableBoolean: workletsProxy.createSerializableBoolean,
  _createSerializableHostObject: workletsProxy.createSerializableHostObject,
  _createSerializableNull: workletsProxy.createSerializableNull,
  _createSerializableNumber: workletsProxy.createSerializableNumber,
  _createSerializableString: workletsProxy.createSerializableString,
  _createSerializableUndefined: workletsProxy.createSerializableUndefined,
  // A synchronizable is a reference already, so it needs no packing.
  _createSerializableSynchronizable: (ref: object) => ref,
  evalWithSourceUrl: (code: string) => engine.evaluate(code, 'worklet'),
  performance: { now: Date.now },
  _toString: String,
  _getAnimationTimestamp: Date.now,
  __nativeRequestAnimationFrame: (draw: Callable) => void draws.push(draw),
  // Views go by their tags: tag 12 with an opacity of 0.5 is sent as `[12, { opacity: 0.5 }]`.
  _updateProps: (all: Update[]) =>
    tellApp(
      'animate',
      all.map(({ shadowNodeWrapper, updates }) => [shadowNodeWrapper.tag, updates]),
    ),
  __drainMicrotasks() {},
  _log() {},
  // `_updateProps` tells the app at once, so no updates queue up here.
  _maybeFlushUIUpdatesQueue() {},
  _notifyAboutProgress() {},
  _notifyAboutEnd() {},
  _setGestureState() {},
});
