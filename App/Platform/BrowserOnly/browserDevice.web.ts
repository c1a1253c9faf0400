import type { AppState } from '../appState';
import type { ColorScheme } from '../Display/colorScheme';
import type { Orientation } from '../Display/orientation';
import type { AttributionLink } from '../Linking/attributionLink';
import type { NetworkState } from '../Network/network';
import type { PermissionStatus } from '../Permissions/permissions';
import type { TrackingConsent } from '../Permissions/trackingConsent';
import type { OpenedPush } from '../Push/push';
import type { Position } from '../position';
import type { SocialMethod } from '../socialSignIn';

/** Creates an event emitter. `listen` returns a function that removes the listener. */
function createEmitter<Value>() {
  const listeners = new Set<(value: Value) => void>();
  return {
    listen(listener: (value: Value) => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    emit(value: Value) {
      for (const listener of [...listeners]) listener(value);
    },
  };
}

/**
 * Creates an observable property of the simulated phone. `get` returns the browser's own value until `set` is called.
 */
function createDeviceProperty<Value>(
  read: () => Value,
  onBrowserChange?: (changed: () => void) => void,
) {
  const { listen, emit } = createEmitter<Value>();
  let override: { value: Value } | undefined;
  onBrowserChange?.(() => {
    if (!override) emit(read());
  });
  return {
    get: () => (override ? override.value : read()),
    set(value: Value) {
      override = { value };
      emit(value);
    },
    listen,
  };
}

// `document` and `matchMedia` are undefined in unit tests, which don't run in a browser.
const browserPage: Document | undefined = globalThis.document;
const prefersDark = globalThis.matchMedia?.('(prefers-color-scheme: dark)');

/** The simulated phone of the browser build. The `.web` modules of `Platform/` read its state. */
export const device = {
  appState: createDeviceProperty<AppState>(
    () => (browserPage?.hidden ? 'background' : 'active'),
    (changed) => {
      const listen = () => browserPage?.addEventListener('visibilitychange', changed);
      listen();
      // Closing the page simulates the OS killing the app, so don't report that the app enters the background.
      globalThis.addEventListener?.('pagehide', () =>
        browserPage?.removeEventListener('visibilitychange', changed),
      );
      globalThis.addEventListener?.('pageshow', listen);
    },
  ),
  network: createDeviceProperty<NetworkState>(
    () =>
      navigator.onLine === false
        ? { isConnected: false, connectionType: 'none' }
        : { isConnected: true, connectionType: 'wifi' },
    (changed) => {
      globalThis.addEventListener?.('online', changed);
      globalThis.addEventListener?.('offline', changed);
    },
  ),
  colorScheme: createDeviceProperty<ColorScheme>(
    () => (prefersDark?.matches ? 'dark' : 'light'),
    (changed) => prefersDark?.addEventListener('change', changed),
  ),
  orientation: createDeviceProperty<Orientation>(() => 'PORTRAIT'),
  advertisingId: createDeviceProperty(() => '5d0f4c1e-7c52-4f0a-9b3e-2f6a8f1d0c77'),
  trackingConsent: createDeviceProperty<TrackingConsent>(() => 'undetermined'),
  permissions: createDeviceProperty<Readonly<Partial<Record<Permission, PermissionStatus>>>>(
    () => ({
      notification: 'granted',
    }),
  ),
  position: createDeviceProperty<Position | null>(() => ({
    latitude: 24.4798,
    longitude: 118.0894,
  })),
  socialAccounts: createDeviceProperty<Readonly<Record<SocialMethod, SocialSignInResult>>>(() => ({
    facebook: 'facebook-1',
    google: 'google-1',
  })),
  pushId: createDeviceProperty<string | null>(() => null),
  pushSubscription: createDeviceProperty(() => true),
  pushTags: createDeviceProperty<Readonly<Record<string, string>>>(() => ({})),
  openedLink: createEmitter<string>(),
  deferredLink: createEmitter<string>(),
  attributionLink: createEmitter<AttributionLink>(),
  openedPush: createEmitter<OpenedPush>(),
  keyboardHidden: createEmitter<void>(),
  /** The app's handlers for Android's back button, newest first. */
  backHandlers: [] as (() => boolean)[],
  /** Calls the back handlers until one of them returns true. Returns false if none does. */
  handleBackPress: () => device.backHandlers.some((handler) => handler()),
  /** Called before the app quits. Return true to keep the app open. */
  onBeforeQuit: () => false,
  /** Quits the app by opening a blank page. Stored data is kept. */
  quit: () => globalThis.location.replace('about:blank'),
};

type Permission = 'camera' | 'location' | 'notification' | 'photo' | 'sms';

/** The outcome of a simulated sign-in: an access token, null if the user cancels, or the error to throw. */
type SocialSignInResult = string | null | Error;

type NetworkSettings = Pick<NetworkState, 'isConnected'> & Partial<NetworkState>;

/** Controls the simulated phone from the console and from end-to-end tests: `window.app.device`. */
export const browserDevice = {
  /** Presses Android's back button. */
  back() {
    if (!device.handleBackPress() && !device.onBeforeQuit()) device.quit();
  },
  /** Simulates hiding the keyboard with Android's back button. */
  hideKeyboard: () => device.keyboardHidden.emit(),
  setAppState: device.appState.set,
  setNetwork: ({ isConnected, connectionType = isConnected ? 'wifi' : 'none' }: NetworkSettings) =>
    device.network.set({ isConnected, connectionType }),
  setColorScheme: device.colorScheme.set,
  setOrientation: device.orientation.set,
  setAdvertisingId: device.advertisingId.set,
  setTrackingConsent: device.trackingConsent.set,
  setPermission: (name: Permission, status: PermissionStatus) =>
    device.permissions.set({ ...device.permissions.get(), [name]: status }),
  /** Null simulates a phone that can't determine its position. */
  setPosition: device.position.set,
  /** Sets the result of all later sign-ins with the provider `method`, e.g. "google". */
  setSocialAccount: (method: SocialMethod, result: SocialSignInResult) =>
    device.socialAccounts.set({ ...device.socialAccounts.get(), [method]: result }),
  openLink: device.openedLink.emit,
  openDeferredLink: device.deferredLink.emit,
  openAttributionLink: device.attributionLink.emit,
  openPush: device.openedPush.emit,
  setPushId: device.pushId.set,
  setPushTags: device.pushTags.set,
  getPushTags: device.pushTags.get,
  /** Whether the device is subscribed to push notifications. */
  getPushSubscription: device.pushSubscription.get,
};
