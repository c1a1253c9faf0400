import { hasMemberSession, isSignedIn } from '@/Account';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikDataWithTs } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { TokenActions } from '@/Backend/TokenRedux';
import { share } from '@/Components/Share/share';
import { isLinkAlreadyOpen, parseLink, redactSecrets } from '@/Links';
import type { Destination } from '@/Navigation/actions';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import type { RouteParams } from '@/Navigation/RouteParams';
import { getDeviceId, getPackageInfo } from '@/Platform/device';
import { os } from '@/Platform/os';
import { checkPermission, getGeolocation, shouldAskForPermission } from '@/Settings';
import type { AppStore } from '@/Store/createAppStore';
import type { StoreState } from '@/Store/state';
import { openInAppBrowser } from '../openInAppBrowser';
import type { AccessPass } from './accessPass';
import { scannedCodeSlot } from './scannedCodeSlot';

const ERROR_ENUMS = {
  INIT_FAILED: 'INIT_FAILED',
  UNHANDLED_EVENT: 'UNHANDLED_EVENT',
} as const;

/** The app's response to a web page's request. Empty if the request succeeded without a result. */
export type BridgeResponse = { payload?: object | string; error?: keyof typeof ERROR_ENUMS };

export const rejected: BridgeResponse = { error: ERROR_ENUMS.UNHANDLED_EVENT };

/** The parts of the app that a web page's requests can use. */
export type BridgeHost = {
  store: Pick<AppStore, 'dispatch' | 'getState' | 'subscribe'>;
  /** The URL with which the screen was opened. */
  url: string;
  /** Verifies the JWT `appKey` and stores the access pass that it contains. Returns null if the JWT is invalid. */
  initialize(appKey: string): AccessPass | null;
  pass: AccessPass | null;
  open(...destination: Destination): void;
  goBack(): void;
  setParams(params: Partial<RouteParams['WebView']>): void;
  setEnableBackButton(isEnabled: boolean): void;
};

/** The response is created when the page's screen is focused again. If it is `undefined`, the app sends nothing. */
type DeferredResponse = {
  onFocus: () => BridgeResponse | undefined | Promise<BridgeResponse | undefined>;
};

type Outcome = BridgeResponse | DeferredResponse;

type Payload = Readonly<Record<string, unknown>>;

type BridgeRequest = {
  /**
   * When untrusted pages can send the request. By default, only trusted pages can send it.
   * Use `afterGesture` for requests that navigate or open something.
   */
  untrustedAccess?: 'always' | 'afterGesture';
  /** Whether to run the request while another screen covers the page. Otherwise, the app defers the request. */
  canRunWhileCovered?: true | ((host: BridgeHost, payload: Payload) => boolean | Promise<boolean>);
  run(host: BridgeHost, payload: Payload): Outcome | Promise<Outcome>;
};

const done: BridgeResponse = {};
const toTextOrEmpty = (value: unknown) => (typeof value === 'string' ? value : '');
const toObjectOrEmpty = (value: unknown): object =>
  typeof value === 'object' && value !== null ? value : {};

/** All requests that a web page can send to the app, by type. */
const requests: Record<string, BridgeRequest> = {
  INIT: {
    canRunWhileCovered: true,
    untrustedAccess: 'always',
    run: ({ initialize }, { appKey }) =>
      initialize(toTextOrEmpty(appKey)) ? done : { error: ERROR_ENUMS.INIT_FAILED },
  },
  GET_JWT: {
    canRunWhileCovered: ({ store }, { withLogin }) => !withLogin || isSignedIn(store.getState()),
    run: getJwt,
  },
  GET_DEVICE_ID: { canRunWhileCovered: true, run: () => ({ payload: getDeviceId() }) },
  GET_LOCATION: {
    canRunWhileCovered: async (host) =>
      ['dismiss', 'authorized'].includes(await checkLocationPermission(host)),
    run: getDeviceLocation,
  },
  CHECK_NOTIFICATION_SETTING: {
    canRunWhileCovered: true,
    run: async () => ({
      payload: { isNotificationOn: (await checkPermission('notification')) === 'granted' },
    }),
  },
  IS_PACKAGE_INSTALLED: {
    canRunWhileCovered: true,
    run: async (_, { packageName }) => ({
      payload: { ...(await getPackageInfo(toTextOrEmpty(packageName))), platform: os },
    }),
  },
  SCAN_QR_CODE: {
    run({ open, store }) {
      const { read, reset } = scannedCodeSlot.get();
      // Delete the last scanned code, as the page that requested it may not have read it.
      store.dispatch(reset());
      open('QRCodeScanner');
      return {
        onFocus() {
          const qrCodeValue = read(store.getState());
          if (!qrCodeValue) return undefined;
          store.dispatch(reset());
          return { payload: { qrCodeValue } };
        },
      };
    },
  },
  BIND_PHONE: {
    run({ open, store }) {
      open('BindPhoneNumber');
      const hasPhone = () => Boolean(store.getState().session.profile?.phone);
      return { onFocus: () => ({ payload: { binded: hasPhone() } }) };
    },
  },
  NAVIGATE_GO_BACK: {
    // Going back doesn't affect the screen that covers the page: the page closes when the user returns to it.
    canRunWhileCovered: true,
    untrustedAccess: 'afterGesture',
    run({ goBack }) {
      goBack();
      return done;
    },
  },
  NAVIGATE_TO_APP_VIA_DEEPLINK: {
    // If the link is already open, this request doesn't navigate, so it can run while another screen covers the page.
    canRunWhileCovered: ({ store }, { link }) =>
      isLinkAlreadyOpen(store.getState(), parseLink(toTextOrEmpty(link))),
    untrustedAccess: 'afterGesture',
    run({ store }, { link }) {
      store.dispatch(NavigationActions.navigateToDeeplinkScreen(toTextOrEmpty(link)));
      return done;
    },
  },
  NAVIGATE_TO_ARTICLE: {
    untrustedAccess: 'afterGesture',
    run({ open }, { articleId }) {
      open('ArticleDetail', {
        articleId: typeof articleId === 'number' ? articleId : toTextOrEmpty(articleId),
      });
      return done;
    },
  },
  OPEN_NATIVE_IN_APP_BROWSER: {
    untrustedAccess: 'afterGesture',
    async run(_, { url, useChrome }) {
      const payload = await openInAppBrowser(toTextOrEmpty(url), Boolean(useChrome));
      // Wait for the browser's closing transition before responding.
      await new Promise<void>((resolve) => setTimeout(resolve, 1000));
      return { payload };
    },
  },
  OPEN_SHARE_DIALOG: {
    untrustedAccess: 'afterGesture',
    run(_, { message, url }) {
      void share({ message: toTextOrEmpty(message), url: toTextOrEmpty(url) });
      return done;
    },
  },
  SET_ENABLE_ANDROID_HARDWARE_BACK_POP_STACK: {
    canRunWhileCovered: true,
    untrustedAccess: 'always',
    run({ setEnableBackButton }, { enable }) {
      setEnableBackButton(Boolean(enable));
      return done;
    },
  },
  SET_NAVIGATION_OPTIONS: {
    canRunWhileCovered: true,
    run({ setParams }, payload) {
      const allowed = Object.entries(payload).filter(
        ([name, value]) => typeof value === navigationOptions[name],
      );
      setParams(Object.fromEntries(allowed));
      return done;
    },
  },
  TRACK_PAGE_EVENT: {
    canRunWhileCovered: true,
    untrustedAccess: 'always',
    run(_, { category, action, value }) {
      const payload = toGaPiwikDataWithTs(toObjectOrEmpty(value));
      Tracker.trackEvent(toTextOrEmpty(category), toTextOrEmpty(action), payload, {
        Piwik: true,
        GA: false,
      });
      return { payload: {} };
    },
  },
  TRACK_PAGE_PAGEVIEW: {
    canRunWhileCovered: true,
    untrustedAccess: 'always',
    run(_, { url }) {
      Tracker.trackScreenView(toTextOrEmpty(url), { Piwik: true, GA: false });
      return { payload: {} };
    },
  },
  GTM_EVENT: {
    canRunWhileCovered: true,
    untrustedAccess: 'always',
    run(_, { event, params }) {
      if (event) GTMTracker.trackEvent(toTextOrEmpty(event), toObjectOrEmpty(params));
      return { payload: {} };
    },
  },
};

export const EVENT_ENUMS: ReadonlyMap<string, BridgeRequest> = new Map(Object.entries(requests));

/** The screen params that a web page can change, with their types. */
const navigationOptions: Readonly<Partial<Record<string, string>>> = {
  title: 'string',
  headerTitle: 'string',
  hideHeader: 'boolean',
  disableDismissGesture: 'boolean',
};

async function getJwt({ store, open, pass, url }: BridgeHost, payload: Payload) {
  const { getState } = store;
  Tracker.trackEvent(
    EVT_CATEGORY.WEBVIEW,
    EVT_ACTION.WEBVIEW_TRIGGER_JWT,
    toGaPiwikDataWithTs({
      account_Id: getState().session.profile?.accountId ?? null,
      current_url: url,
    }),
  );
  const respondWithTokens = () => ({ payload: getTokensForWebPage(getState(), pass) });
  if (!payload.withLogin || hasServiceTokens(getState())) return respondWithTokens();
  const respondWithNewTokens = async () => {
    await fetchMissingTokens(store);
    return respondWithTokens();
  };
  if (isSignedIn(getState())) return respondWithNewTokens();
  open('Auth', { payload });
  return { onFocus: () => (isSignedIn(getState()) ? respondWithNewTokens() : undefined) };
}

const hasServiceTokens = ({ session, tokens }: StoreState) =>
  hasMemberSession(session) && Object.values(tokens.tokens).some(Boolean);

/** Returns the tokens that the page may read. The tokens are null if the user has no service tokens. */
function getTokensForWebPage(state: StoreState, pass: AccessPass | null) {
  if (!hasServiceTokens(state)) return { jwt: null, accessToken: null };
  const { tokens, session } = state;
  const all = { ...tokens.tokens, memberJwt: { token: session.profile?.userJwt } };
  const jwt = Object.entries(all).filter(([name]) => pass?.JWTs.includes(name));
  return { jwt: Object.fromEntries(jwt), accessToken: session.accessToken };
}

/** Fetches the service tokens of a member if they are missing. */
async function fetchMissingTokens({ dispatch, getState, subscribe }: BridgeHost['store']) {
  if (!hasMemberSession(getState().session) || hasServiceTokens(getState())) return;
  if (!getState().tokens.isFetching) dispatch(TokenActions.generateTokensRequest());
  await new Promise<void>((resolve) => {
    const resolveWhenFetched = () => {
      if (getState().tokens.isFetching) return;
      unsubscribe();
      resolve();
    };
    const unsubscribe = subscribe(resolveWhenFetched);
    resolveWhenFetched();
  });
}

async function checkLocationPermission({ store, url }: BridgeHost) {
  const { geolocation, app } = store.getState();
  return shouldAskForPermission(
    await checkPermission('location'),
    geolocation.requestRecords[redactSecrets(url)] ?? 0,
    app.appConfig.permission?.locationRequestInterval ?? 7,
  );
}

async function getDeviceLocation(host: BridgeHost): Promise<Outcome> {
  const { store, open, url } = host;
  const serviceKey = redactSecrets(url);
  const step = await checkLocationPermission(host);
  const respondWithStored = () => ({ payload: store.getState().geolocation.latlon });
  if (step === 'dismiss') return respondWithStored();
  if (step === 'authorized') {
    const interval = store.getState().app.appConfig.geolocation?.updateInterval ?? 0;
    return { payload: await getGeolocation(store, serviceKey, interval) };
  }
  const redirect = step === 'redirect';
  open('LocationPermission', { serviceKey, redirect });
  return { onFocus: respondWithStored };
}
