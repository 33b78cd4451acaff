import { addEventListener, configure } from '@react-native-community/netinfo';

/** The phone's own network, which says nothing about what can be reached through it. */
export type Connection = { isConnected: boolean | null; type: string; details: unknown };

/** Reports the phone's network now and at every change. */
export function watchConnection(report: (connection: Connection) => void) {
  // The library mixes the system's view of the internet into its own test's: it must not run one.
  configure({ reachabilityShouldRun: () => false });
  addEventListener(({ isConnected, type, details }) => report({ isConnected, type, details }));
}

/** Whether the address answers 204 in time. */
export async function answersTest(address: string, timeOut: number): Promise<boolean> {
  const request = new AbortController();
  const timer = setTimeout(() => request.abort(), timeOut);
  try {
    const { status } = await fetch(address, { cache: 'no-store', signal: request.signal });
    return status === 204;
  } catch {
    return false;
  } finally {
    clearTimeout(timer);
  }
}
