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

/** Tells all who listen; a listener ends with the function it got back. */
function signal<Value>() {
  const listeners = new Set<(value: Value) => void>();
  return {
    listen(listener: (value: Value) => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    tell(value: Value) {
      for (const listener of [...listeners]) listener(value);
    },
  };
}

/** Something that holds about the device: what was set, and until then what the browser says. */
function fact<Value>(read: () => Value, onBrowserChange?: (changed: () => void) => void) {
  const { listen, tell } = signal<Value>();
  let given: { value: Value } | undefined;
  onBrowserChange?.(() => {
    if (!given) tell(read());
  });
  return {
    get: () => (given ? given.value : read()),
    set(value: Value) {
      given = { value };
      tell(value);
    },
    listen,
  };
}

// Unit tests have neither page nor media queries.
const page: Document | undefined = globalThis.document;
const prefersDark = globalThis.matchMedia?.('(prefers-color-scheme: dark)');

/** The phone that the browser build plays, as the `.web.ts` modules of this room see it. */
export const device = {
  appState: fact<AppState>(
    () => (page?.hidden ? 'background' : 'active'),
    (changed) => {
      const listen = () => page?.addEventListener('visibilitychange', changed);
      listen();
      // A page that closes is an app that is killed: a report begun now would be lost.
      globalThis.addEventListener?.('pagehide', () =>
        page?.removeEventListener('visibilitychange', changed),
      );
      globalThis.addEventListener?.('pageshow', listen);
    },
  ),
  network: fact<NetworkState>(
    () =>
      navigator.onLine === false
        ? { isConnected: false, connectionType: 'none' }
        : { isConnected: true, connectionType: 'wifi' },
    (changed) => {
      globalThis.addEventListener?.('online', changed);
      globalThis.addEventListener?.('offline', changed);
    },
  ),
  colorScheme: fact<ColorScheme>(
    () => (prefersDark?.matches ? 'dark' : 'light'),
    (changed) => prefersDark?.addEventListener('change', changed),
  ),
  orientation: fact<Orientation>(() => 'PORTRAIT'),
  advertisingId: fact(() => '5d0f4c1e-7c52-4f0a-9b3e-2f6a8f1d0c77'),
  trackingConsent: fact<TrackingConsent>(() => 'undetermined'),
  permissions: fact<Readonly<Partial<Record<Permission, PermissionStatus>>>>(() => ({
    notification: 'granted',
  })),
  position: fact<Position | null>(() => ({ latitude: 24.4798, longitude: 118.0894 })),
  socialAccounts: fact<Readonly<Record<SocialMethod, SocialAnswer>>>(() => ({
    facebook: 'facebook-1',
    google: 'google-1',
  })),
  pushId: fact<string | null>(() => null),
  pushSubscription: fact(() => true),
  pushTags: fact<Readonly<Record<string, string>>>(() => ({})),
  openedLink: signal<string>(),
  deferredLink: signal<string>(),
  attributionLink: signal<AttributionLink>(),
  openedPush: signal<OpenedPush>(),
  keyboardHidden: signal<void>(),
  /** The newest is asked first. */
  backHandlers: [] as (() => boolean)[],
  /** Closes what lies on top; tells whether there was anything to close. */
  close: () => device.backHandlers.some((handles) => handles()),
  /** Asked before the phone quits the app. */
  mayStay: () => false,
  /** Leaves the app; its storage stays. */
  quit: () => globalThis.location.replace('about:blank'),
};

type Permission = 'camera' | 'location' | 'notification' | 'photo' | 'sms';

/** The token of the account that the reader chooses; nothing when he goes back. */
type SocialAnswer = string | null | Error;

type GivenNetwork = Pick<NetworkState, 'isConnected'> & Partial<NetworkState>;

/** What people and journeys do to the phone: `window.app.device`. */
export const browserDevice = {
  /** Presses Android's back button. */
  back() {
    if (!device.close() && !device.mayStay()) device.quit();
  },
  /** What Android's back button does first while the reader writes. */
  hideKeyboard: () => device.keyboardHidden.tell(),
  setAppState: device.appState.set,
  setNetwork: ({ isConnected, connectionType = isConnected ? 'wifi' : 'none' }: GivenNetwork) =>
    device.network.set({ isConnected, connectionType }),
  setColorScheme: device.colorScheme.set,
  setOrientation: device.orientation.set,
  setAdvertisingId: device.advertisingId.set,
  setTrackingConsent: device.trackingConsent.set,
  setPermission: (name: Permission, status: PermissionStatus) =>
    device.permissions.set({ ...device.permissions.get(), [name]: status }),
  /** Nothing: the phone does not know where it is. */
  setPosition: device.position.set,
  /** What comes of the next sign-ins there. */
  setSocialAccount: (method: SocialMethod, answer: SocialAnswer) =>
    device.socialAccounts.set({ ...device.socialAccounts.get(), [method]: answer }),
  openLink: device.openedLink.tell,
  openDeferredLink: device.deferredLink.tell,
  openAttributionLink: device.attributionLink.tell,
  openPush: device.openedPush.tell,
  setPushId: device.pushId.set,
  setPushTags: device.pushTags.set,
  getPushTags: device.pushTags.get,
  /** Whether the push service may send this device anything. */
  getPushSubscription: device.pushSubscription.get,
};
