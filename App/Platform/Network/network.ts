import {
  addNetworkStateListener,
  getIpAddressAsync,
  getNetworkStateAsync,
  NetworkStateType,
  type NetworkState as SystemState,
} from 'expo-network';
import { onAppStateChange } from '../appState';
import { logError } from '../log';
import { os } from '../os';

export type NetworkState = {
  isConnected: boolean;
  /** "wifi", "cellular", "none" …; "unknown" is a connection, only of a kind without a name. */
  connectionType: string;
};

/** Tells the state that holds now, and every change. */
export function onNetworkChange(listener: (state: NetworkState) => void) {
  let reports = 0;
  const report = async ({ type: told = NetworkStateType.UNKNOWN }: SystemState) => {
    const turn = ++reports;
    const type = os === 'ios' && told === NetworkStateType.UNKNOWN ? await lookBehindVpn() : told;
    if (turn !== reports) return;
    listener({
      isConnected: type !== NetworkStateType.NONE,
      connectionType: type.toLowerCase(),
    });
  };
  const ask = () => {
    const before = reports;
    getNetworkStateAsync().then(
      (state) => {
        // A change that came before the answer is newer than it.
        if (reports === before) report(state);
      },
      (error) => logError('reading the network state', error),
    );
  };
  addNetworkStateListener(os === 'android' ? whileInFront(report, ask) : report);
  ask();
}

/** An iPhone names a VPN, and not what that goes over. Only Wi-Fi gives it an address of this kind. */
const lookBehindVpn = () =>
  getIpAddressAsync().then(
    (address) =>
      /^(0|169\.254)\./.test(address) ? NetworkStateType.UNKNOWN : NetworkStateType.WIFI,
    () => NetworkStateType.UNKNOWN,
  );

/**
 * Android takes the network from an app at rest, and gives it back some moments after the return. So what it tells
 * in between is no news: `ask` is called once it has been quiet.
 */
function whileInFront(report: (state: SystemState) => void, ask: () => void) {
  let isAway = false;
  let settling: ReturnType<typeof setTimeout> | undefined;
  const settle = () => {
    clearTimeout(settling);
    settling = setTimeout(() => {
      settling = undefined;
      ask();
    }, 500);
  };
  onAppStateChange((state) => {
    isAway = state !== 'active';
    clearTimeout(settling);
    if (!isAway) settle();
  });
  return (state: SystemState) => {
    if (isAway) return;
    if (settling) settle();
    else report(state);
  };
}
