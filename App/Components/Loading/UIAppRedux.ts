/*
 * Keeps a single flag in the store, which the action sets and the overlay hooks read together with
 * the connection state.
 */
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const INITIAL_STATE = defineRecord('UIAppStateRecord', { isActivityIndicatorShown: false })();

/** A loading overlay blocks the app while `isActivityIndicatorShown` is true. */
export const UIApp = defineSlice(
  { key: 'ui.app', initial: INITIAL_STATE, resetOn: 'nothing' },
  (_, sets) => ({
    setIsActivityIndicatorShown: sets('isActivityIndicatorShown'),
  }),
);

export const { Actions: UIAppActions } = UIApp;

/**
 * Adds the slice to the type of `ui`, so selectors can read `ui.app`.
 */
declare module '@/Store/state' {
  interface UiState {
    app: typeof INITIAL_STATE;
  }
}
