// All that a phone gives to the bundle. This folder runs inside the engine: it has no Node.js.
import { deliver, type NativeAnswers, type NativeOrders, ROOT_TAG } from '../protocol.ts';
import { drag } from './animations.ts';
import { nativeLoggingHook } from './complaints.ts';
import { emit } from './deviceEvents.ts';
import { isIos, nextOrder, tellDriver } from './driver.ts';
import { bundleGlobal, describeFailure, engine, provide } from './engine.ts';
import { expo, expoModule } from './expo/modules.ts';
import { notifications } from './expo/notifications.ts';
import { fire, nativeFabricUIManager } from './fabric.ts';
import { firebase } from './firebase.ts';
import { installIntl } from './intl.ts';
import { findNavigation } from './navigation.ts';
import { takeAnswer } from './network.ts';
import { nothing } from './standIn.ts';
import { passFrames, ring, timerGlobals } from './timers.ts';
import { nativeModuleProxy } from './turboModules.ts';
import { beginWork } from './work.ts';

export { complainOf } from './driver.ts';
export { answerOtherRuntime } from './worklets/channel.ts';

type AppRegistry = { runApplication(name: string, parameters: object, displayMode: number): void };

export function launch(bundle: string, filename: string) {
  installIntl();
  // The globals must stand before the bundle is evaluated, because its code may read them while it
  // loads.
  provide({
    ...timerGlobals,
    expo,
    nativeFabricUIManager,
    nativeLoggingHook,
    nativeModuleProxy,
    RN$Bridgeless: true,
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: nothing,
    RN$registerCallableModule: nothing,
    __nativeComponentRegistry__hasComponent: () => true,
  });
  engine.evaluate(bundle, filename);
  // Stands between evaluating and running: loading the bundle is left out of the measure, starting
  // the app is counted.
  beginWork();
  const parameters = { rootTag: ROOT_TAG, initialProps: {}, fabric: true };
  bundleGlobal<AppRegistry>('RN$AppRegistry').runApplication('main', parameters, 1);
}

const answers: NativeAnswers = {
  heap: engine.measureHeap,
  passFrames,
  route() {
    const route = findNavigation().getCurrentRoute();
    // Only the name and the key are copied out of the route; while there is no route, the answer
    // is that empty value itself.
    return route && { name: route.name, key: route.key };
  },
  navigate: (name, params) => findNavigation().navigate(name, params),
  goBack: () => findNavigation().goBack(),
};

const orders: NativeOrders = {
  timer: ring,
  http: takeAnswer,
  emit,
  // A module that isn't found is passed over, and the event is lost without an error.
  announce: (module, name, value) => expoModule(module)?.emit(name, value),
  fire,
  drag,
  tapPush(message) {
    // On iOS Firebase hands each tap on to the library that listened before it.
    if (isIos) firebase.tap(message);
    notifications.tap(message);
  },
  renewPushToken: (isIos ? firebase : notifications).renewToken,
  // The await lets an answer be a plain value or a promise. `ask(7, 'passFrames', [2])` calls
  // `passFrames(2)` and sends its result back under 7. A failure goes under the same id, with null
  // as the value and its description after it, so the driver gets a reply in both cases.
  async ask(id, name, args) {
    try {
      tellDriver('answer', id, await deliver(answers, [name, ...args]));
    } catch (failure) {
      tellDriver('answer', id, null, describeFailure(failure));
    }
  },
};

/**
 * Takes one order for each call. The result is dropped, even the promise of `ask`, which reports
 * its own failures.
 */
export const takeNextOrder = () => void deliver(orders, nextOrder());
