// The ways by which the app says that something went wrong.
import { complainOf } from './driver.ts';
import { resolving } from './standIn.ts';

/**
 * React Native's level for a warning: plain logs and infos lie below it, errors above.
 */
const WARNING = 2;

/**
 * Levels 0 and 1 are dropped, 2 becomes a warning, and 3 or more an error.
 */
export function nativeLoggingHook(text: string, level: number) {
  if (level >= WARNING) complainOf(level === WARNING ? 'warning' : 'error', text);
}

type Exception = { message: string; isFatal: boolean; stack: { methodName: string }[] };

export const complaintModules = {
  ExceptionsManager: {
    /** One that isn't fatal has been logged too. */
    reportException({ message, isFatal, stack }: Exception) {
      // The names of the twelve innermost calls are enough to find the place; they read from the
      // inside out, as in `renderRow < List < App`.
      const callers = stack.slice(0, 12).map(({ methodName }) => methodName);
      if (isFatal) complainOf('crash', `${message}\n${callers.join(' < ')}`);
    },
  },
  RNSentry: {
    initNativeSdk: resolving(true),
    fetchNativeRelease: resolving({ id: 'app', version: '1', build: '1' }),
    fetchNativeSdkInfo: resolving(null),
    fetchNativeDeviceContexts: resolving({}),
    fetchModules: resolving(null),
    fetchNativeAppStart: resolving(null),
    fetchNativeFrames: resolving(null),
    initNativeReactNavigationNewFrameTracking: resolving(),
    getNewScreenTimeToDisplay: resolving(null),
    // A report goes to the driver as a complaint of its own kind, decoded from base64.
    captureEnvelope: async (base64: string) => complainOf('crash report', atob(base64)),
  },
};
