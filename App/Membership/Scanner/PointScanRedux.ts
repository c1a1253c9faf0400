import type { NavigationAction } from '@/Navigation/actions';
import { randomUUID } from '@/Platform/uuid';
import type { Action } from '@/Store/action';
import { defineSlice } from '@/Store/slice';

const INITIAL_STATE = {
  /** The scans whose requests wait until they can go out. */
  waiting: [] as readonly string[],
};

/**
 * Codes that move points. The scan is the event: it alone begins something, once, and has a key of its own. What has
 * come of it, its screen finds by that key.
 */
export const PointScan = defineSlice(
  { key: 'pointScan', initial: INITIAL_STATE, resetOn: 'memberLogout' },
  (on) => ({
    codeScanned: on(
      (show: (scan: string) => NavigationAction, request: (scan: string) => Action) => {
        const scan = randomUUID();
        return { scan, result: show(scan), request: request(scan) };
      },
      ({ waiting }, { scan }) => ({ waiting: [...waiting, scan] }),
    ),
    /** The request has gone out, or never will. */
    scanWaitsNoMore: on(
      (scan: string) => ({ scan }),
      ({ waiting }, { scan }) => ({ waiting: waiting.filter((other) => other !== scan) }),
    ),
  }),
);

export const { Actions: PointScanActions } = PointScan;

declare module '@/Store/state' {
  interface StoreState {
    pointScan: typeof INITIAL_STATE;
  }
}
