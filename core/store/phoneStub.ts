import { createMemoryStore } from '../device/storage/memoryStore';
import { type AppStore, createAppStore } from './store';

/** A phone for tests, whose app can be stopped at any moment, also between two of its writes. */
export class PhoneStub {
  private readonly texts = new Map<string, string>();
  private secret = '';
  private app = { writesLeft: Number.POSITIVE_INFINITY };
  store: AppStore = this.open();

  private open() {
    const app = { writesLeft: Number.POSITIVE_INFINITY };
    this.app = app;
    const memory = createMemoryStore(this.texts);
    const whileRunning = (write: () => void) => {
      if (app.writesLeft > 0) write();
      app.writesLeft -= 1;
    };
    return createAppStore({
      storage: {
        ...memory,
        set: (key, text) => whileRunning(() => memory.set(key, text)),
        remove: (key) => whileRunning(() => memory.remove(key)),
      },
      credentials: {
        get: () => this.secret,
        set: (text) =>
          whileRunning(() => {
            this.secret = text;
          }),
      },
    });
  }

  stopAfter(writes: number) {
    this.app.writesLeft = writes;
  }

  restart() {
    this.stopAfter(0);
    this.store = this.open();
    return this.store;
  }
}
