import { NetworkStateActions } from '@/Backend/NetworkStateRedux';
import type { ActionOf } from '@/Store/action';
import { delay, put, select } from '@/Store/effects';
import { every, latest } from '@/Store/worker';
import { ToastrActions } from './ToastrRedux';

const { updateCurrentMessage, updateNetworkToastState, updateQuitAppToastState } = ToastrActions;

function* autoHideToast({ currentMessage }: ActionOf<typeof updateCurrentMessage>) {
  const { displayState, message } = currentMessage;
  if (displayState !== 'SHOW' || !message) return;
  yield* delay(message.duration * 1000);
  yield* put(updateCurrentMessage({ displayState: 'OUT', message }));
}

/** The network toast stays for as long as the phone is offline. */
function* updateIsConnected({
  isConnected,
}: ActionOf<typeof NetworkStateActions.updateIsConnected>) {
  const displayState = yield* select((state) => state.toastr.networkToastState);
  const isUp = displayState === 'IN' || displayState === 'SHOW';
  if (isUp === isConnected) yield* put(updateNetworkToastState(isUp ? 'OUT' : 'IN'));
}

function* autoHideQuitAppToast({ quitAppToastState }: ActionOf<typeof updateQuitAppToastState>) {
  if (quitAppToastState !== 'SHOW') return;
  yield* delay(2000);
  yield* put(updateQuitAppToastState('OUT'));
}

export const toastrWorkers = [
  every(updateCurrentMessage, autoHideToast),
  every(NetworkStateActions.updateIsConnected, updateIsConnected),
  latest(updateQuitAppToastState, autoHideQuitAppToast),
];
