import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const TransferRecord = defineRecord('TransferRecord', {
  /** The result screen that asked last. */
  screenKey: null as string | null,
  fetching: false,
  error: null as true | null,
  errorMessage: '',
  /** No answer came: the points may have been moved. */
  isUnknown: false,
});

const INITIAL_STATE = TransferRecord();
type State = typeof INITIAL_STATE;

const requested = (_: State, { screenKey }: { screenKey: string }) =>
  TransferRecord({ screenKey, fetching: true });

const succeeded = (state: State) => state.set('fetching', false);
const failed = (state: State, { errorMessage }: { errorMessage: string }) =>
  state.merge({ fetching: false, error: true, errorMessage });
const lost = (state: State) => state.merge({ fetching: false, isUnknown: true });

export const CollectPoint = defineSlice(
  { key: 'collectPoint', initial: INITIAL_STATE, clearedBy: 'memberEnd' },
  (on) => ({
    collectPointRequest: on(
      (fromAccountToken: string, amount: number, screenKey: string) => ({
        fromAccountToken,
        amount,
        screenKey,
      }),
      requested,
    ),
    collectPointSuccess: on(undefined, succeeded),
    collectPointFailure: on((errorMessage: string) => ({ errorMessage }), failed),
    collectPointUnknown: on(undefined, lost),
  }),
);

export const PayPoint = defineSlice(
  { key: 'payPoint', initial: INITIAL_STATE, clearedBy: 'memberEnd' },
  (on) => ({
    payPointRequest: on(
      (toAccountToken: string, amount: number, screenKey: string) => ({
        toAccountToken,
        amount,
        screenKey,
      }),
      requested,
    ),
    payPointSuccess: on(undefined, succeeded),
    payPointFailure: on((errorMessage: string) => ({ errorMessage }), failed),
    payPointUnknown: on(undefined, lost),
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
