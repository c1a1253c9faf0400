import type { NavigationAction } from '@/Navigation/actions';
import { randomUUID } from '@/Platform/uuid';
import type { Action } from '@/Store/action';
import { defineSlice } from '@/Store/slice';

const INITIAL_STATE = {
  /** IDs of the scans whose requests have not been sent yet. */
  pendingScans: [] as readonly string[],
};

/** Scans of codes that transfer or earn points. The result screen uses the scan's ID to find the result. */
export const PointScan = defineSlice(
  { key: 'pointScan', initial: INITIAL_STATE, resetOn: 'memberLogout' },
  (on) => ({
    codeScanned: on(
      (
        createNavigation: (scanId: string) => NavigationAction,
        createRequest: (scanId: string) => Action,
      ) => {
        const scanId = randomUUID();
        return { scanId, openResult: createNavigation(scanId), request: createRequest(scanId) };
      },
      ({ pendingScans }, { scanId }) => ({ pendingScans: [...pendingScans, scanId] }),
    ),
    /** Dispatched when the scan's request has been sent or canceled. */
    removePendingScan: on(
      (scanId: string) => ({ scanId }),
      ({ pendingScans }, { scanId }) => ({
        pendingScans: pendingScans.filter((other) => other !== scanId),
      }),
    ),
  }),
);

export const { Actions: PointScanActions } = PointScan;

declare module '@/Store/state' {
  interface StoreState {
    pointScan: typeof INITIAL_STATE;
  }
}
