import { NetworkManager, type NetworkState } from '../api/networkManager';

const isOnline = ({ isInternetReachable }: NetworkState) => isInternetReachable ?? false;

/** Reports whether the platform can be reached, now and at every change. Not yet known counts as no. */
export async function detectNetwork(report: (online: boolean) => void) {
  const manager = NetworkManager.getInstance();
  manager.startListening((state) => report(isOnline(state)));
  report(isOnline(await manager.getCurrentState()));
}
