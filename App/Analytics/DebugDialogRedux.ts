/*
 * Keeps the debug messages in the store. Each new batch goes before the earlier ones: adding ["c"]
 * to ["b", "a"] gives ["c", "b", "a"].
 */
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const INITIAL_STATE = defineRecord('DebugDialogStateRecord', {
  /** Newest first. */
  messages: [] as readonly string[],
})();

export const DebugDialog = defineSlice(
  { key: 'debugDialog', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    addDebugMessages: on(
      (messages: readonly string[]) => ({ messages }),
      (state, { messages }) => state.update('messages', (earlier) => [...messages, ...earlier]),
    ),
    reset: on(undefined, () => INITIAL_STATE),
  }),
);

export const { Actions: DebugDialogActions } = DebugDialog;

/**
 * Adds the slice to the store's type, under the same name as its `key`.
 */
declare module '@/Store/state' {
  interface StoreState {
    debugDialog: typeof INITIAL_STATE;
  }
}
