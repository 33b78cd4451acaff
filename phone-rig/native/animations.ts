// The app's side of what moves: Animated, Reanimated with its worklets, and gestures.
import type { NativeOrders } from '../protocol.ts';
import { askDriver, complainOf, isIos } from './driver.ts';
import { provide } from './engine.ts';
import { takeMoves } from './fabric.ts';
import { nothing, standIn } from './standIn.ts';
import { startAnimation, startInterval, startTimer, stopTimer } from './timers.ts';
import { type AppSide, askUi, serve } from './worklets/channel.ts';
import { workletsProxy } from './worklets/proxy.ts';
import { idOf, type Ref, unpack, unpackFunction } from './worklets/values.ts';

const ANIMATION = 200;
const UI_FRAME = 30;
const GESTURE_EVENT = 'onGestureHandlerReanimatedStateChange';
/**
 * Gesture Handler's own numbers for its states.
 */
const [BEGAN, ACTIVE, ENDED] = [2, 4, 5];

/**
 * From the id that the app gives an animation to its timer, so that `stopAnimation` can find it.
 */
const timerOfAnimation = new Map<number, number>();
/**
 * Which worklet hears which event of which view, under the id that `registerEventHandler`
 * returned.
 */
const listeners = new Map<number, { worklet: string; name: string; tag: number }>();
let lastListener = 0;
let newestGesture = 0;

serve<AppSide>({
  callLater(callback, args) {
    // The callback is unpacked in the timer too, and missing `args` mean a call with none.
    startTimer(() => unpackFunction(callback)(...(args ? (unpack(args) as unknown[]) : [])));
  },
  crash: (text) => complainOf('crash', `In a worklet: ${text}`),
  // The driver answers with the frames that the styles have moved, and these must go into the same
  // record that `measure` reads.
  animate: (styles) => takeMoves(askDriver('animate', styles)),
});

/**
 * Plays a whole drag as two changes of state, 2 to 4 and then 4 to 5, both with the same data. A
 * worklet hears them only if it was registered for this view and this event.
 */
export const drag: NativeOrders['drag'] = (view, handlerData) => {
  for (const change of [
    { oldState: BEGAN, state: ACTIVE },
    { oldState: ACTIVE, state: ENDED },
  ]) {
    // The tag is that of the handler made last, whichever view is dragged.
    const event = { ...change, handlerTag: newestGesture, handlerData };
    for (const { worklet, name, tag } of listeners.values()) {
      if (tag !== view || name !== GESTURE_EVENT) continue;
      // The name starts with the view's tag: for view 7 it is
      // `7onGestureHandlerReanimatedStateChange`.
      askUi('event', worklet, { ...event, eventName: tag + name });
    }
  }
};

const reanimatedProxy = {
  getStaticFeatureFlag: () => false,
  getSettledUpdates: () => [],
  registerEventHandler(handler: Ref, name: string, tag: number) {
    listeners.set(++lastListener, { worklet: idOf(handler), name, tag });
    return lastListener;
  },
  unregisterEventHandler: (id: number) => listeners.delete(id),
};

export const animationModules = {
  [isIos ? 'NativeAnimatedTurboModule' : 'NativeAnimatedModule']: {
    queueAndExecuteBatchedOperations: undefined,
    // Takes no steps in between: one callback after the wait reports `toValue` as reached.
    startAnimatingNode(
      id: number,
      _node: number,
      { toValue }: { toValue: number },
      done: (result: object) => void,
    ) {
      const end = () => done({ finished: true, value: toValue });
      timerOfAnimation.set(id, startAnimation(end, ANIMATION));
    },
    stopAnimation: (id: number) => stopTimer(timerOfAnimation.get(id) ?? 0),
  },
  WorkletsModule: {
    installTurboModule() {
      provide({ __workletsModuleProxy: workletsProxy });
      // From here on the UI runtime is asked for frames at a steady pace, whether or not something
      // moves.
      startInterval(() => askUi('frame'), UI_FRAME);
      return true;
    },
  },
  ReanimatedModule: {
    installTurboModule() {
      provide({ __reanimatedModuleProxy: standIn('Reanimated', reanimatedProxy) });
      return true;
    },
  },
  RNGestureHandlerModule: {
    installUIRuntimeBindings: () => true,
    setGestureHandlerConfig: nothing,
    createGestureHandler(_kind: string, tag: number) {
      newestGesture = tag;
      return true;
    },
  },
};
