import { AppActions } from '@/Backend/AppRedux';
import { NetworkStateActions } from '@/Backend/NetworkStateRedux';
import { ToastrActions } from '@/Components/Toasts/ToastrRedux';
import { addRouteToLink, filterFacebookAppLink, parseLink } from '@/Links';
import { onAppStateChange } from '@/Platform/appState';
import { onOrientationChange } from '@/Platform/Display/orientation';
import { onBeforeQuit } from '@/Platform/Input/backButton';
import { onAttributionLink } from '@/Platform/Linking/attribution';
import { getInitialLink, onDeferredLink, onLinkOpened } from '@/Platform/Linking/links';
import { logError } from '@/Platform/log';
import { millisecondsSince } from '@/Platform/millisecondsSince';
import { onNetworkChange } from '@/Platform/Network/network';
import { onPushIdChange, onPushOpened } from '@/Platform/Push/push';
import type { AppStore } from '@/Store/createAppStore';
import { SystemEventActions } from './SystemEventsRedux';

const createLinkReceivedAction = (url: string) =>
  SystemEventActions.linkReceived(addRouteToLink(filterFacebookAppLink(parseLink(url))));

/** Dispatches an action for each link, push notification or other event that the system reports. */
export function listenToSystemEvents({ dispatch, getState }: AppStore) {
  onLinkOpened((link) => dispatch(createLinkReceivedAction(link)));
  onDeferredLink((link) => dispatch(createLinkReceivedAction(link)));
  onPushOpened((push) => dispatch(SystemEventActions.pushOpened(push)));
  onPushIdChange((id) => {
    // The push service reports the same ID again whenever the subscription changes.
    if (id !== getState().systemEvents.pushId) dispatch(SystemEventActions.pushIdReceived(id));
  });
  onAttributionLink((link) => dispatch(SystemEventActions.attributionLinkReceived(link)));
  onAppStateChange((appState) => dispatch(SystemEventActions.appStateChanged(appState)));
  onNetworkChange(({ isConnected, connectionType }) => {
    dispatch(NetworkStateActions.updateIsConnected(isConnected));
    dispatch(NetworkStateActions.updateConnectionType(connectionType, 'unknown'));
  });
  onOrientationChange((orientation) => dispatch(AppActions.updateDeviceOrientation(orientation)));
  onBeforeQuit(createBackPressHandler(() => dispatch(ToastrActions.updateQuitAppToastState('IN'))));
}

/** If a link has opened the app's window, navigates to the screen of this link. */
export function openInitialLink({ dispatch, getState }: AppStore) {
  getInitialLink()
    .then((link) => {
      if (link && !getState().systemEvents.isAttributionLinkOpening)
        dispatch(createLinkReceivedAction(link));
    })
    .catch((error) => logError('reading the initial link', error))
    .finally(() => dispatch(SystemEventActions.initialLinkRead()));
}

/** In milliseconds. A second press on the back button within this time quits the app. */
const QUIT_INTERVAL = 2000;

function createBackPressHandler(showQuitHint: () => void) {
  let lastPress = Number.NEGATIVE_INFINITY;
  return () => {
    if (millisecondsSince(lastPress) < QUIT_INTERVAL) return false;
    lastPress = Date.now();
    showQuitHint();
    return true;
  };
}
