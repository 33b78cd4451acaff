import type { Connection } from '../device/connection';
import { NetworkManager } from './networkManager';

let mockIsReachable = true;
let mockChangeNetwork: (connection: Connection) => void = () => {};
const mockTest = jest.fn(async () => mockIsReachable);
jest.mock('../device/connection', () => ({
  answersTest: () => mockTest(),
  watchConnection: (report: typeof mockChangeNetwork) => {
    mockChangeNetwork = report;
  },
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('the platform is tested on its own clock and at every change of network', async () => {
  const manager = NetworkManager.getInstance();
  const reports: (boolean | null)[] = [];
  manager.startListening(({ isInternetReachable }) => reports.push(isInternetReachable));
  expect((await manager.getCurrentState()).isInternetReachable).toBe(null);
  await jest.advanceTimersByTimeAsync(0);
  expect(reports).toEqual([true]);

  mockIsReachable = false;
  await jest.advanceTimersByTimeAsync(59_000);
  expect(reports).toEqual([true]);
  await jest.advanceTimersByTimeAsync(1_000);
  expect(reports).toEqual([true, false]);

  mockIsReachable = true;
  await jest.advanceTimersByTimeAsync(5_000);
  expect(reports).toEqual([true, false, true]);

  mockIsReachable = false;
  mockChangeNetwork({ isConnected: true, type: 'wifi', details: null });
  await jest.advanceTimersByTimeAsync(0);
  expect(reports.at(-1)).toBe(false);
  expect(manager.state.type).toBe('wifi');
  expect(mockTest).toHaveBeenCalledTimes(4);
});
