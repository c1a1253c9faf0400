/*
 * Keeps the state of the latest point transfer, in one slice for collecting and one for paying.
 * Both use the same record and reducers and differ in their action names and in whose token the
 * request carries. A request starts a new record under its scan ID, and a success, failure or
 * unknown outcome then replaces it if the ID still matches.
 */
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const TransferRecord = defineRecord('TransferRecord', {
  /** The ID of the scan that the other fields describe. */
  scanId: null as string | null,
  fetching: false,
  error: null as true | null,
  errorMessage: '',
  /** True if the server sent no usable response. The server may have transferred the points anyway. */
  isOutcomeUnknown: false,
});

const INITIAL_STATE = TransferRecord();
type State = typeof INITIAL_STATE;

const createScanIdActionPayload = (scanId: string) => ({ scanId });
const createFailurePayload = (scanId: string, errorMessage: string) => ({ scanId, errorMessage });

/**
 * Drops everything about the previous scan. If scan "b" is requested while "a" is pending, the
 * late result of "a" no longer matches and leaves the state as it is.
 */
const transferRequestReducer = (_state: State, { scanId }: { scanId: string }) =>
  TransferRecord({ scanId, fetching: true });

/** Creates a reducer that stores the outcome of a scan, unless the user has scanned another code since. */
const createResultReducer =
  (outcome: { error?: true; isOutcomeUnknown?: true } = {}) =>
  (state: State, { scanId, errorMessage = '' }: { scanId: string; errorMessage?: string }) =>
    state.scanId === scanId ? TransferRecord({ ...outcome, scanId, errorMessage }) : state;
/**
 * Sets no flag, so a success is a record that is not fetching and has neither `error` nor
 * `isOutcomeUnknown`.
 */
const successReducer = createResultReducer();
const failureReducer = createResultReducer({ error: true });
const unknownReducer = createResultReducer({ isOutcomeUnknown: true });

export const CollectPoint = defineSlice(
  { key: 'collectPoint', initial: INITIAL_STATE, resetOn: 'memberLogout' },
  (on) => ({
    collectPointRequest: on(
      (fromAccountToken: string, amount: number, scanId: string) => ({
        fromAccountToken,
        amount,
        scanId,
      }),
      transferRequestReducer,
    ),
    collectPointSuccess: on(createScanIdActionPayload, successReducer),
    collectPointFailure: on(createFailurePayload, failureReducer),
    collectPointUnknown: on(createScanIdActionPayload, unknownReducer),
  }),
);

export const PayPoint = defineSlice(
  { key: 'payPoint', initial: INITIAL_STATE, resetOn: 'memberLogout' },
  (on) => ({
    payPointRequest: on(
      (toAccountToken: string, amount: number, scanId: string) => ({
        toAccountToken,
        amount,
        scanId,
      }),
      transferRequestReducer,
    ),
    payPointSuccess: on(createScanIdActionPayload, successReducer),
    payPointFailure: on(createFailurePayload, failureReducer),
    payPointUnknown: on(createScanIdActionPayload, unknownReducer),
  }),
);

export const { Actions: CollectPointActions } = CollectPoint;
export const { Actions: PayPointActions } = PayPoint;

declare module '@/Store/state' {
  // The property names must equal the `key` of each slice, otherwise selectors would be typed for
  // state that is stored elsewhere.
  interface StoreState {
    collectPoint: State;
    payPoint: State;
  }
}
