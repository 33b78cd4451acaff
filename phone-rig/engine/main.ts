// Stands in for Hermes: a process with the app's runtime and the one that animates.
import { readFileSync } from 'node:fs';
import type * as App from '../native/main.ts';
import type * as Ui from '../native/worklets/uiRuntime.ts';
import { readLine, writeLine } from './lines.ts';
import { createRuntime } from './runtime.ts';

const bundle = String(process.argv[2]);

const ui: typeof Ui = await createRuntime('../native/worklets/uiRuntime.ts', {
  isUi: true,
  askOtherRuntime: (message) => app.answerOtherRuntime(message),
  readLine,
  writeLine,
});
const app: typeof App = await createRuntime('../native/main.ts', {
  isUi: false,
  askOtherRuntime: (message) => ui.answerOtherRuntime(message),
  readLine,
  writeLine,
});

process.on('uncaughtException', (failure) => app.complainOf('crash', failure));
process.on('unhandledRejection', (failure) => app.complainOf('rejection', failure));

/** Promises settle between two messages, as they do between two tasks of a phone. */
function turn() {
  setImmediate(turn);
  app.takeNextOrder();
}
setImmediate(turn);
app.launch(readFileSync(bundle, 'utf8'), bundle);
