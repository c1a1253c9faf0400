import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const TransferRecord = defineRecord('TransferRecord', {
  /** The scan that asked last. */
  scan: null as string | null,
  fetching: false,
  error: null as true | null,
  errorMessage: '',
  /** Nobody can say whether the points were moved. */
  isUnknown: false,
});

const INITIAL_STATE = TransferRecord();
type State = typeof INITIAL_STATE;

const ofScan = (scan: string) => ({ scan });
const refusal = (scan: string, errorMessage: string) => ({ scan, errorMessage });

const asked = (_: State, { scan }: { scan: string }) => TransferRecord({ scan, fetching: true });

/** What has come of one scan says nothing of a newer one. */
const answered =
  (outcome: { error?: true; isUnknown?: true } = {}) =>
  (state: State, { scan, errorMessage = '' }: { scan: string; errorMessage?: string }) =>
    state.scan === scan ? TransferRecord({ ...outcome, scan, errorMessage }) : state;
const done = answered();
const refused = answered({ error: true });
const lost = answered({ isUnknown: true });

export const CollectPoint = defineSlice(
  { key: 'collectPoint', initial: INITIAL_STATE, resetOn: 'memberLogout' },
  (on) => ({
    collectPointRequest: on(
      (fromAccountToken: string, amount: number, scan: string) => ({
        fromAccountToken,
        amount,
        scan,
      }),
      asked,
    ),
    collectPointSuccess: on(ofScan, done),
    collectPointFailure: on(refusal, refused),
    collectPointUnknown: on(ofScan, lost),
  }),
);

export const PayPoint = defineSlice(
  { key: 'payPoint', initial: INITIAL_STATE, resetOn: 'memberLogout' },
  (on) => ({
    payPointRequest: on(
      (toAccountToken: string, amount: number, scan: string) => ({ toAccountToken, amount, scan }),
      asked,
    ),
    payPointSuccess: on(ofScan, done),
    payPointFailure: on(refusal, refused),
    payPointUnknown: on(ofScan, lost),
  }),
);

export const { Actions: CollectPointActions } = CollectPoint;
export const { Actions: PayPointActions } = PayPoint;

declare module '@/Store/state' {
  interface StoreState {
    collectPoint: State;
    payPoint: State;
  }
}
