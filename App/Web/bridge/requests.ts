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

/** What a page hears: a value, nothing but that it is done, or an error. */
export type Answer = { payload?: object | string; error?: keyof typeof ERROR_ENUMS };

export const refused: Answer = { error: ERROR_ENUMS.UNHANDLED_EVENT };

/** What a request can do with the screen that shows the page. */
export type BridgeHost = {
  store: Pick<AppStore, 'dispatch' | 'getState' | 'subscribe'>;
  /** The address with which the page was opened. */
  url: string;
  /** Takes the key that the page shows; what it had before is gone. */
  initialize(appKey: string): AccessPass | null;
  pass: AccessPass | null;
  open(...destination: Destination): void;
  goBack(): void;
  setParams(params: Partial<RouteParams['WebView']>): void;
  setEnableBackButton(isEnabled: boolean): void;
};

/** The answer comes when the reader is back on the page's screen; nothing, when there is none to give. */
export type Held = {
  onReturn: () => Answer | Held | undefined | Promise<Answer | Held | undefined>;
};

type Payload = Readonly<Record<string, unknown>>;

type BridgeRequest = {
  /**
   * Strangers' pages may ask for it too: what moves the reader or opens something, after a touch alone. Without
   * it only those may ask that `ownerOf` knows.
   */
  forStrangers?: 'always' | 'afterTouch';
  /**
   * It neither leads the reader away nor lays anything over what he reads, so it is done while another screen lies
   * over the page, too. Without it a request waits until he is back.
   */
  isQuiet?(host: BridgeHost, payload: Payload): boolean | Promise<boolean>;
  run(host: BridgeHost, payload: Payload): Answer | Held | Promise<Answer | Held>;
};

const done: Answer = {};
const always = () => true;
const text = (value: unknown) => (typeof value === 'string' ? value : '');
const object = (value: unknown): object =>
  typeof value === 'object' && value !== null ? value : {};

/** Everything that a page may ask of the app, by the name under which it asks. */
const requests: Record<string, BridgeRequest> = {
  INIT: {
    isQuiet: always,
    forStrangers: 'always',
    run: ({ initialize }, { appKey }) =>
      initialize(text(appKey)) ? done : { error: ERROR_ENUMS.INIT_FAILED },
  },
  GET_JWT: {
    isQuiet: ({ store }, { withLogin }) => !withLogin || isSignedIn(store.getState()),
    run: getJwt,
  },
  GET_DEVICE_ID: { isQuiet: always, run: () => ({ payload: getDeviceId() }) },
  GET_LOCATION: {
    isQuiet: async (host) => ['dismiss', 'authorized'].includes(await nextStepToPosition(host)),
    run: getLocation,
  },
  CHECK_NOTIFICATION_SETTING: {
    isQuiet: always,
    run: async () => ({
      payload: { isNotificationOn: (await checkPermission('notification')) === 'granted' },
    }),
  },
  IS_PACKAGE_INSTALLED: {
    isQuiet: always,
    run: async (_, { packageName }) => ({
      payload: { ...(await getPackageInfo(text(packageName))), platform: os },
    }),
  },
  SCAN_QR_CODE: {
    run({ open, store }) {
      const { read, reset } = scannedCodeSlot.get();
      // A page that has gone may have left its own.
      store.dispatch(reset());
      open('QRCodeScanner');
      return {
        onReturn() {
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
      return { onReturn: () => ({ payload: { binded: hasPhone() } }) };
    },
  },
  NAVIGATE_GO_BACK: {
    // What lies over the page stays.
    isQuiet: always,
    forStrangers: 'afterTouch',
    run({ goBack }) {
      goBack();
      return done;
    },
  },
  NAVIGATE_TO_APP_VIA_DEEPLINK: {
    // The link that has led him away does nothing once more.
    isQuiet: ({ store }, { link }) => isLinkAlreadyOpen(store.getState(), parseLink(text(link))),
    forStrangers: 'afterTouch',
    run({ store }, { link }) {
      store.dispatch(NavigationActions.navigateToDeeplinkScreen(text(link)));
      return done;
    },
  },
  NAVIGATE_TO_ARTICLE: {
    forStrangers: 'afterTouch',
    run({ open }, { articleId }) {
      open('ArticleDetail', {
        articleId: typeof articleId === 'number' ? articleId : text(articleId),
      });
      return done;
    },
  },
  OPEN_NATIVE_IN_APP_BROWSER: {
    forStrangers: 'afterTouch',
    async run(_, { url, useChrome }) {
      const payload = await openInAppBrowser(text(url), Boolean(useChrome));
      // The page is in front again only then.
      await new Promise<void>((resolve) => setTimeout(resolve, 1000));
      return { payload };
    },
  },
  OPEN_SHARE_DIALOG: {
    forStrangers: 'afterTouch',
    run(_, { message, url }) {
      void share({ message: text(message), url: text(url) });
      return done;
    },
  },
  SET_ENABLE_ANDROID_HARDWARE_BACK_POP_STACK: {
    isQuiet: always,
    forStrangers: 'always',
    run({ setEnableBackButton }, { enable }) {
      setEnableBackButton(Boolean(enable));
      return done;
    },
  },
  SET_NAVIGATION_OPTIONS: {
    isQuiet: always,
    run({ setParams }, payload) {
      const allowed = Object.entries(payload).filter(
        ([name, value]) => typeof value === navigationOptions[name],
      );
      setParams(Object.fromEntries(allowed));
      return done;
    },
  },
  TRACK_PAGE_EVENT: {
    isQuiet: always,
    forStrangers: 'always',
    run(_, { category, action, value }) {
      const payload = toGaPiwikDataWithTs(object(value));
      Tracker.trackEvent(text(category), text(action), payload, { Piwik: true, GA: false });
      return { payload: {} };
    },
  },
  TRACK_PAGE_PAGEVIEW: {
    isQuiet: always,
    forStrangers: 'always',
    run(_, { url }) {
      Tracker.trackScreenView(text(url), { Piwik: true, GA: false });
      return { payload: {} };
    },
  },
  GTM_EVENT: {
    isQuiet: always,
    forStrangers: 'always',
    run(_, { event, params }) {
      if (event) GTMTracker.trackEvent(text(event), object(params));
      return { payload: {} };
    },
  },
};

export const EVENT_ENUMS: ReadonlyMap<string, BridgeRequest> = new Map(Object.entries(requests));

/** What a page may change of its screen, and what kind of value each takes. */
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
  const granted = () => ({ payload: grantedTokens(getState(), pass) });
  if (!payload.withLogin || hasServiceTokens(getState())) return granted();
  const exchanged = async () => {
    await exchangeTokens(store);
    return granted();
  };
  if (isSignedIn(getState())) return exchanged();
  open('Auth', { payload });
  return { onReturn: () => (isSignedIn(getState()) ? exchanged() : undefined) };
}

const hasServiceTokens = ({ session, tokens }: StoreState) =>
  hasMemberSession(session) && Object.values(tokens.tokens).some(Boolean);

/** Only a member has tokens; who is signed in by the single sign-on alone gets none. */
function grantedTokens(state: StoreState, pass: AccessPass | null) {
  if (!hasServiceTokens(state)) return { jwt: null, accessToken: null };
  const { tokens, session } = state;
  const all = { ...tokens.tokens, memberJwt: { token: session.profile?.userJwt } };
  const jwt = Object.entries(all).filter(([name]) => pass?.JWTs.includes(name));
  return { jwt: Object.fromEntries(jwt), accessToken: session.accessToken };
}

/** Asks for the tokens of a member who has none yet, and waits for them. */
async function exchangeTokens({ dispatch, getState, subscribe }: BridgeHost['store']) {
  if (!hasMemberSession(getState().session) || hasServiceTokens(getState())) return;
  if (!getState().tokens.isFetching) dispatch(TokenActions.generateTokensRequest());
  await new Promise<void>((resolve) => {
    const look = () => {
      if (getState().tokens.isFetching) return;
      stop();
      resolve();
    };
    const stop = subscribe(look);
    look();
  });
}

async function nextStepToPosition({ store, url }: BridgeHost) {
  const { geolocation, app } = store.getState();
  return shouldAskForPermission(
    await checkPermission('location'),
    geolocation.requestRecords[redactSecrets(url)] ?? 0,
    app.appConfig.permission?.locationRequestInterval ?? 7,
  );
}

async function getLocation(host: BridgeHost): Promise<Answer | Held> {
  const { store, open, url } = host;
  const serviceKey = redactSecrets(url);
  const response = await nextStepToPosition(host);
  const stored = () => ({ payload: store.getState().geolocation.latlon });
  if (response === 'dismiss') return stored();
  if (response === 'authorized') {
    const interval = store.getState().app.appConfig.geolocation?.updateInterval ?? 0;
    return { payload: await getGeolocation(store, serviceKey, interval) };
  }
  const redirect = response === 'redirect';
  open('LocationPermission', { serviceKey, redirect });
  return { onReturn: stored };
}
