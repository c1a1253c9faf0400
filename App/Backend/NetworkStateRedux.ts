/*
 * Keeps in the store whether the device is connected and by which kind of connection. The
 * connection counts as present until an update says otherwise. Each action leaves the other's
 * fields alone, while the two type fields change together.
 */
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const INITIAL_STATE = defineRecord('NetworkStateRecord', {
  isConnected: true,
  /** As reported by the platform. The app only checks for "wifi". */
  connectionType: 'unknown',
  effectiveType: 'unknown',
})();

export const NetworkState = defineSlice(
  { key: 'networkState', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on, sets) => ({
    updateIsConnected: sets('isConnected'),
    updateConnectionType: on(
      (connectionType: string, effectiveType: string) => ({ connectionType, effectiveType }),
      (state, { connectionType, effectiveType }) => state.merge({ connectionType, effectiveType }),
    ),
  }),
);

export const { Actions: NetworkStateActions } = NetworkState;

/**
 * Adds the slice to the type of the whole store, under the same name as its `key`.
 */
declare module '@/Store/state' {
  interface StoreState {
    networkState: typeof INITIAL_STATE;
  }
}
