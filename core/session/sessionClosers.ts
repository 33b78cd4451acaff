import { utilLog } from '../device/logging';

const closers = new Set<() => void>();

/** What lives as long as a session (live updates, the chat) hands over here how it is closed. */
export function closeWithSession(close: () => void): () => void {
  closers.add(close);
  return () => {
    closers.delete(close);
  };
}

/**
 * Closes everything; one that fails keeps no other open. Their order is that in which their modules
 * happened to be used first: steps that need an order belong in one closer.
 */
export function closeAll() {
  for (const close of closers) {
    try {
      close();
    } catch (failure) {
      utilLog('session').error('closing failed', failure);
    }
  }
}
