import { engine } from './engine.ts';

let before = 0;

/** The bundle is evaluated: from now on its work counts. */
export function beginWork() {
  before = engine.measureWork();
}

export const workSinceLaunch = () => engine.measureWork() - before;
