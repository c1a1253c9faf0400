import type { NavigationAction } from '@/Navigation/actions';
import { randomUUID } from '@/Platform/uuid';
import type { Action } from '@/Store/action';
import { defineSlice } from '@/Store/slice';

const INITIAL_STATE = {
  /** The scans whose requests wait until they can go out. */
  pendingScans: [] as readonly string[],
};

/**
 * Codes that move points. The scan is the event: it alone begins something, once, and has a key of its own. What has
 * come of it, its screen finds by that key.
 */
export const PointScan = defineSlice(
  { key: 'pointScan', initial: INITIAL_STATE, resetOn: 'memberLogout' },
  (on) => ({
    codeScanned: on(
      (
        createNavigation: (scanId: string) => NavigationAction,
        request: (scanId: string) => Action,
      ) => {
        const scanId = randomUUID();
        return { scanId, openResult: createNavigation(scanId), request: request(scanId) };
      },
      ({ pendingScans }, { scanId }) => ({ pendingScans: [...pendingScans, scanId] }),
    ),
    /** The request has gone out, or never will. */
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
