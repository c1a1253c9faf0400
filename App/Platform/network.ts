import { addNetworkStateListener, getNetworkStateAsync, NetworkStateType } from 'expo-network';
import { logError } from './log';

export type NetworkState = {
  isConnected: boolean;
  /** "wifi", "cellular", "none" …; "unknown" is a connection, only of a kind without a name. */
  connectionType: string;
};

/** Tells the state that holds now, and every change. */
export function onNetworkChange(listener: (state: NetworkState) => void): () => void {
  let hasReported = false;
  const report = ({ type = NetworkStateType.UNKNOWN }: { type?: NetworkStateType }) => {
    hasReported = true;
    listener({
      isConnected: type !== NetworkStateType.NONE,
      connectionType: type.toLowerCase(),
    });
  };
  const subscription = addNetworkStateListener(report);
  // A change that came before the first answer is newer than it.
  getNetworkStateAsync().then(
    (state) => hasReported || report(state),
    (error) => logError('reading the network state', error),
  );
  return () => {
    hasReported = true;
    subscription.remove();
  };
}
