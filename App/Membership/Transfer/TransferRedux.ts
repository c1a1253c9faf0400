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
type OfScan = ReturnType<typeof ofScan>;

const requested = (_: State, { scan }: OfScan) => TransferRecord({ scan, fetching: true });

/** What has come of one scan says nothing of a newer one. */
const ended = (state: State, { scan }: OfScan, outcome: Parameters<State['merge']>[0] = {}) =>
  state.scan === scan ? state.set('fetching', false).merge(outcome) : state;

const refusal = (scan: string, errorMessage: string) => ({ scan, errorMessage });
const refused = (state: State, { errorMessage, ...of }: ReturnType<typeof refusal>) =>
  ended(state, of, { error: true, errorMessage });
const lost = (state: State, of: OfScan) => ended(state, of, { isUnknown: true });

export const CollectPoint = defineSlice(
  { key: 'collectPoint', initial: INITIAL_STATE, clearedBy: 'memberEnd' },
  (on) => ({
    collectPointRequest: on(
      (fromAccountToken: string, amount: number, scan: string) => ({
        fromAccountToken,
        amount,
        scan,
      }),
      requested,
    ),
    collectPointSuccess: on(ofScan, (state, of) => ended(state, of)),
    collectPointFailure: on(refusal, refused),
    collectPointUnknown: on(ofScan, lost),
  }),
);

export const PayPoint = defineSlice(
  { key: 'payPoint', initial: INITIAL_STATE, clearedBy: 'memberEnd' },
  (on) => ({
    payPointRequest: on(
      (toAccountToken: string, amount: number, scan: string) => ({ toAccountToken, amount, scan }),
      requested,
    ),
    payPointSuccess: on(ofScan, (state, of) => ended(state, of)),
    payPointFailure: on(refusal, refused),
    payPointUnknown: on(ofScan, lost),
  }),
);

export const { Types: CollectPointTypes, Actions: CollectPointActions } = CollectPoint;
export const { Types: PayPointTypes, Actions: PayPointActions } = PayPoint;

declare module '@/Store/state' {
  interface StoreState {
    collectPoint: State;
    payPoint: State;
  }
}
