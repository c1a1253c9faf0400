/*
 * Times the toasts and announces them to screen readers. The sagas react to the states that the
 * views report, wait if needed, and dispatch `OUT`, after which the view slides the toast away and
 * reports `HIDE`.
 */
import { NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { t } from '@/I18n/translator';
import { announceForAccessibility } from '@/Platform/Accessibility/announceForAccessibility';
import type { ActionOf } from '@/Store/action';
import { call, delay, put, select } from '@/Store/effects';
import { takeEvery, takeLatest } from '@/Store/sagas';
import { ToastrActions } from './ToastrRedux';

const { addToast, updateCurrentMessage, updateNetworkToastState, updateQuitAppToastState } =
  ToastrActions;

/**
 * Runs for each report of `SHOW`, so several timers may run for one toast. The reducer ignores an
 * `OUT` that comes after the first or after a tap.
 */
function* autoHideToast({ currentMessage }: ActionOf<typeof updateCurrentMessage>) {
  const { displayState, message } = currentMessage;
  if (displayState !== 'SHOW' || !message) return;
  yield* delay(message.duration * 1000);
  yield* put(updateCurrentMessage({ displayState: 'OUT', message }));
}

/** Shows the network toast while the phone is offline. */
function* updateIsConnected({
  isConnected,
}: ActionOf<typeof NetworkStateActions.updateIsConnected>) {
  const displayState = yield* select((state) => state.toastr.networkToastState);
  const isUp = displayState === 'IN' || displayState === 'SHOW';
  // Equal values mean a change is due: offline with no toast up starts it, online with a toast up
  // ends it.
  if (isUp !== isConnected) return;
  yield* put(updateNetworkToastState(isUp ? 'OUT' : 'IN'));
  if (!isUp) announceForAccessibility(t('networkIssue'));
}

/**
 * `takeLatest` cancels a running wait on each new state, so the two seconds count from the last
 * `SHOW`.
 */
function* autoHideQuitAppToast({ quitAppToastState }: ActionOf<typeof updateQuitAppToastState>) {
  if (quitAppToastState !== 'SHOW') return;
  yield* delay(2000);
  yield* put(updateQuitAppToastState('OUT'));
}

/**
 * A queued toast is announced when it is added, not when it appears.
 */
export const toastrSagas = [
  // Announce toasts to screen readers here, because more than one `ToastContainer` may be mounted.
  takeEvery(addToast, ({ message }) => call(announceForAccessibility, message.title)),
  takeEvery(updateCurrentMessage, autoHideToast),
  takeEvery(NetworkStateActions.updateIsConnected, updateIsConnected),
  takeLatest(updateQuitAppToastState, autoHideQuitAppToast),
];
