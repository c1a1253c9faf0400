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
  /** "wifi", "cellular", "none", etc. "unknown" means connected, with an unknown type. */
  connectionType: string;
};

/** Calls the listener with the current network state and after every change. */
export function onNetworkChange(listener: (state: NetworkState) => void) {
  let reportCount = 0;
  const report = async ({ type: reportedType = NetworkStateType.UNKNOWN }: SystemState) => {
    const reportId = ++reportCount;
    const type =
      os === 'ios' && reportedType === NetworkStateType.UNKNOWN
        ? await guessConnectionTypeBehindVpn()
        : reportedType;
    if (reportId !== reportCount) return;
    listener({
      isConnected: type !== NetworkStateType.NONE,
      connectionType: type.toLowerCase(),
    });
  };
  const readState = () => {
    const countBefore = reportCount;
    getNetworkStateAsync().then(
      (state) => {
        // Ignore this network state if the system has reported a newer one meanwhile.
        if (reportCount === countBefore) report(state);
      },
      (error) => logError('reading the network state', error),
    );
  };
  addNetworkStateListener(
    os === 'android' ? createForegroundNetworkListener(report, readState) : report,
  );
  readState();
}

/** Guesses the type if iOS doesn't report it, as with a VPN. Without Wi-Fi, the address starts with 0 or 169.254. */
const guessConnectionTypeBehindVpn = () =>
  getIpAddressAsync().then(
    (address) =>
      /^(0|169\.254)\./.test(address) ? NetworkStateType.UNKNOWN : NetworkStateType.WIFI,
    () => NetworkStateType.UNKNOWN,
  );

/** Android disconnects apps in the background, so the listener ignores changes until the connection is stable again. */
function createForegroundNetworkListener(
  onChange: (state: SystemState) => void,
  readState: () => void,
) {
  let isInactive = false;
  let settleTimer: ReturnType<typeof setTimeout> | undefined;
  const waitUntilSettled = () => {
    clearTimeout(settleTimer);
    settleTimer = setTimeout(() => {
      settleTimer = undefined;
      readState();
    }, 500);
  };
  onAppStateChange((state) => {
    isInactive = state !== 'active';
    clearTimeout(settleTimer);
    if (!isInactive) waitUntilSettled();
  });
  return (state: SystemState) => {
    if (isInactive) return;
    if (settleTimer) waitUntilSettled();
    else onChange(state);
  };
}
