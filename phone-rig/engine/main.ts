// Stands in for Hermes: a process with the app's runtime and the one that animates.
import { readFileSync } from 'node:fs';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import type * as App from '../native/main.ts';
import type * as Ui from '../native/worklets/uiRuntime.ts';
import { readLine, writeLine } from './lines.ts';
import { createRuntime } from './runtime.ts';

const path = String(process.argv[2]);
const bundle = readFileSync(path, 'utf8');

function measureWork() {
  const { user, system } = process.threadCpuUsage();
  return (user + system) / 1000;
}

function measureHeap() {
  setFlagsFromString('--expose-gc');
  runInNewContext('gc')();
  // A phone has bytecode in place of the bundle's text, which takes two bytes for each letter here.
  return process.memoryUsage().heapUsed - 2 * bundle.length;
}

const ofProcess = { readLine, writeLine, measureWork, measureHeap };
const ui: typeof Ui = await createRuntime('../native/worklets/uiRuntime.ts', {
  isUi: true,
  askOtherRuntime: (message) => app.answerOtherRuntime(message),
  ...ofProcess,
});
const app: typeof App = await createRuntime('../native/main.ts', {
  isUi: false,
  askOtherRuntime: (message) => ui.answerOtherRuntime(message),
  ...ofProcess,
});

process.on('uncaughtException', (failure) => app.complainOf('crash', failure));
process.on('unhandledRejection', (failure) => app.complainOf('rejection', failure));

/** Promises settle between two messages, as they do between two tasks of a phone. */
function turn() {
  setImmediate(turn);
  app.takeNextOrder();
}
setImmediate(turn);
app.launch(bundle, path);
