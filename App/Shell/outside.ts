/*
 * Turns events from the system and its services into store actions, and keeps the listeners
 * separate from the one-time read of the link that launched the app. Links share one path: the
 * address is parsed, filtered and given a route before it is dispatched. The end of the launch
 * link's read is announced by its own action, whether the read found a link, found none or failed.
 */
import { AppActions } from '@/Backend/AppRedux';
import { NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { filterFacebookAppLink, parseLink, withRoute } from '@/Links';
import { onAppStateChange } from '@/Platform/appState';
import { onOrientationChange } from '@/Platform/Display/orientation';
import { onBeforeQuit } from '@/Platform/Input/backButton';
import { onAttributionLink } from '@/Platform/Linking/attribution';
import { getInitialLink, onDeferredLink, onLinkOpened } from '@/Platform/Linking/links';
import { logError } from '@/Platform/log';
import { onNetworkChange } from '@/Platform/Network/network';
import { onPushIdChange, onPushOpened } from '@/Platform/Push/push';
import { timeSince } from '@/Platform/timeSince';
import type { AppStore } from '@/Store/createAppStore';
import { RunActions } from './RunRedux';

const arrived = (address: string) =>
  RunActions.linkArrived(withRoute(filterFacebookAppLink(parseLink(address))));

/** What happens outside the app becomes actions, for as long as the app runs. */
export function listenToOutside({ dispatch, getState }: AppStore) {
  onLinkOpened((link) => dispatch(arrived(link)));
  onDeferredLink((link) => dispatch(arrived(link)));
  onPushOpened((push) => dispatch(RunActions.pushOpened(push)));
  onPushIdChange((id) => {
    // The service tells it again with every change of the subscription.
    if (id !== getState().run.pushId) dispatch(RunActions.pushIdArrived(id));
  });
  onAttributionLink((link) => dispatch(RunActions.attributionLinkArrived(link)));
  onAppStateChange((appState) => dispatch(RunActions.appStateChanged(appState)));
  onNetworkChange(({ isConnected, connectionType }) => {
    dispatch(NetworkStateActions.updateIsConnected(isConnected));
    dispatch(NetworkStateActions.updateConnectionType(connectionType, 'unknown'));
  });
  onOrientationChange((orientation) => dispatch(AppActions.updateDeviceOrientation(orientation)));
  onBeforeQuit(quitOnSecondPress(() => dispatch(ToastrActions.updateQuitAppToastState('IN'))));
}

/** Follows the link that has opened the app's window, if one has. */
export function openStartLink({ dispatch, getState }: AppStore) {
  getInitialLink()
    .then((link) => {
      // The state is read only after the promise has resolved, so the start link is also dropped
      // if the flag was set during the wait.
      if (link && !getState().run.isAttributionLinkOpening) dispatch(arrived(link));
    })
    .catch((error) => logError('reading the link that started the app', error))
    .finally(() => dispatch(RunActions.startLinkRead()));
}

const QUIT_WINDOW = 2000;

/**
 * Returns false for a press within 2000 ms of the last reminder, and otherwise reminds and returns
 * true. Presses at 0, 1500 and 2500 ms give true, false and true, because a press that returns
 * false doesn't move `lastPress`.
 */
function quitOnSecondPress(remind: () => void) {
  // Makes the first press count as late, so that it brings the reminder.
  let lastPress = Number.NEGATIVE_INFINITY;
  return () => {
    if (timeSince(lastPress) < QUIT_WINDOW) return false;
    lastPress = Date.now();
    remind();
    return true;
  };
}
