import { mockedCiphers } from './mockedCiphers.ts';
import { connection, network } from './mockedNetwork.ts';

export const os = process.env.EXPO_OS === 'android' ? 'android' : 'ios';

/** The state of the mocked phone. It is kept when the app restarts. */
export const phone = {
  files: new Map<string, string>(),
  secrets: new Map<string, string>(),
  statusBar: { isHidden: false, style: '' },
  /** Cookies and website data, by which websites recognize the user. */
  webData: new Set<string>(),
  /** Whether the screen rotates with the phone. */
  canRotate: false,
  /** The link that has opened the app's window. */
  initialLink: null as string | null,
  permissionPrompt: null as { permission: string; accept: () => void } | null,
  /** The title of the open action sheet. iOS only: on Android, the app renders action sheets itself. */
  actionSheetTitle: null as string | null,
  /** When the last modal screen started to close. */
  modalClosedAt: 0,
  /** The last URL that the app prevented a web page from opening. */
  blockedUrl: null as string | null,
};

export const isModalClosing = () => Date.now() < phone.modalClosedAt + (os === 'ios' ? 500 : 200);

/** Emits an event to the app, as the native code of a phone would. */
export const emitEvent = (event: string, payload: unknown) =>
  getEventEmitter().emit(event, payload);
const createEventSubscriber = (event: string) => (listener: (payload: unknown) => void) =>
  getEventEmitter().addListener(event, listener);
const getEventEmitter = () =>
  jest.requireActual<typeof import('react-native')>('react-native').DeviceEventEmitter;

/** Resolves with `answer` when the test accepts the prompt, or with `dropped` if another prompt is already open. */
const showPermissionPrompt = <Answer>(permission: string, answer: Answer, dropped: Answer) =>
  new Promise<Answer>((resolve) => {
    if (phone.permissionPrompt) return resolve(dropped);
    emitEvent('appStateDidChange', { app_state: os === 'ios' ? 'inactive' : 'background' });
    phone.permissionPrompt = {
      permission,
      accept() {
        phone.permissionPrompt = null;
        resolve(answer);
        emitEvent('appStateDidChange', { app_state: 'active' });
      },
    };
  });

const createAsyncMock = (value?: unknown) => async () => value;
const createModuleWithConstants = (constants: object) => ({ getConstants: () => constants });
export const window = { width: 390, height: 844, scale: 3, fontScale: 1 };
const links = { getInitialURL: async () => phone.initialLink, openURL: createAsyncMock() };

type Done = (errors: null, found?: unknown) => void;

/** Mocked native modules. Functions that are missing here do nothing. */
export const nativeModules: Record<string, object> = {
  ActionSheetManager: {
    showActionSheetWithOptions({ title }: { title: string }) {
      phone.actionSheetTitle = title;
      if (isModalClosing()) console.warn('iOS opens no action sheet while a modal is closing');
    },
    dismissActionSheet() {
      phone.actionSheetTitle = null;
    },
  },
  AppState: createModuleWithConstants({ initialAppState: 'active' }),
  Appearance: { getColorScheme: () => 'light' },
  CookieManager: {
    clearAll: createAsyncMock(true),
    clearAllStores: async () => void phone.webData.delete('cookies'),
  },
  DeviceInfo: createModuleWithConstants({ Dimensions: { window, screen: window } }),
  FBAppLink: { fetchDeferredAppLink: createAsyncMock(null) },
  FBSettings: {},
  IntentAndroid: links,
  LinkingManager: links,
  OneSignal: {
    getPushSubscriptionId: createAsyncMock('push-1'),
    getTags: createAsyncMock({}),
    onNotificationClicked: createEventSubscriber('pushClicked'),
    requestNotificationPermission: () => showPermissionPrompt('pushes', true, false),
  },
  PlatformConstants: createModuleWithConstants({
    interfaceIdiom: 'phone',
    osVersion: '18.0',
    Version: 35,
  }),
  RNAppModule: {},
  RNCWebViewModule: {
    shouldStartLoadWithLockIdentifier(mayGo: boolean, address: string) {
      if (!mayGo) phone.blockedUrl = address;
    },
  },
  RNGoogleSignin: {
    ...createModuleWithConstants({ SIGN_IN_REQUIRED: 'no user' }),
    signInSilently: () => Promise.reject({ code: 'no user' }),
  },
  RNGestureHandlerModule: {},
  // The attribution library is optional. To test both cases, only the mocked Android phone has the library.
  ...(os === 'android' && {
    RNBranch: {
      redeemInitSessionResult: createAsyncMock(null),
      INIT_SESSION_SUCCESS: 'attributed',
    },
  }),
  RNCAsyncStorage: {
    getAllKeys: (done: Done) => done(null, [...phone.files.keys()]),
    multiGet: (keys: string[], done: Done) =>
      done(
        null,
        keys.map((key) => [key, phone.files.get(key) ?? null]),
      ),
    multiSet(pairs: [string, string][], done: Done) {
      for (const [key, value] of pairs) phone.files.set(key, value);
      done(null);
    },
    multiRemove(keys: string[], done: Done) {
      for (const key of keys) phone.files.delete(key);
      done(null);
    },
  },
  RNCSafeAreaContext: createModuleWithConstants({
    initialWindowMetrics: {
      frame: { x: 0, y: 0, ...window },
      insets: { top: 47, right: 0, bottom: 34, left: 0 },
    },
  }),
  RNGoogleMobileAdsModule: { initialize: createAsyncMock([]) },
  StatusBarManager: {
    ...createModuleWithConstants({ HEIGHT: 24 }),
    setHidden(isHidden: boolean) {
      phone.statusBar.isHidden = isHidden;
    },
    setStyle(style: string) {
      phone.statusBar.style = style;
    },
  },
};

class VideoPlayer extends globalThis.expo.SharedObject {
  status = 'readyToPlay';
  playing = false;
  play() {}
  pause() {}
  replace() {}
  async replaceAsync() {}
}

/** Mocks a file or folder that doesn't exist. Writing has no effect. */
class FileSystemEntry extends globalThis.expo.SharedObject {
  exists = false;
  readonly uri: string;
  constructor(uri: string) {
    super();
    this.uri = uri;
  }
  validatePath() {}
  create() {}
  async move() {}
}

const settings = {
  BRANCH_KEY: '1',
  FACEBOOK_APP_ID: '1',
  GOOGLE_IOS_CLIENT_ID: '1',
  GOOGLE_WEB_CLIENT_ID: '1',
  ONESIGNAL_APP_ID: '1',
};

/** The device ID, in the format of the platform. */
export const deviceId = os === 'ios' ? 'E621E1F8-C36C-495A-93FC-0C247A3E6E5F' : '9f3a51c07b2e4d68';

export const userAgent = 'Mozilla/5.0 (Phone)';

/** Mocked Expo modules. Calling a function that is missing here throws. */
export const expoModules: Record<string, object> = {
  ExpoApplication: {
    androidId: deviceId,
    applicationId: 'com.vornix.news',
    getIosIdForVendorAsync: createAsyncMock(deviceId),
    nativeApplicationVersion: '1.0.0',
    nativeBuildVersion: '1',
  },
  ExpoCamera: {
    getCameraPermissionsAsync: createAsyncMock({ granted: true }),
    requestCameraPermissionsAsync: createAsyncMock({ granted: true }),
  },
  ExpoCrypto: {
    getRandomValues: (values: Uint8Array<ArrayBuffer>) => crypto.getRandomValues(values),
    randomUUID: () => crypto.randomUUID(),
  },
  ExpoCryptoAES: mockedCiphers,
  ExpoDevice: { modelName: 'Phone', osVersion: '18.0' },
  ExpoFetchModule: network,
  ExpoImage: {},
  ExpoLocalization: { getLocales: () => [{ languageTag: 'zh-Hans-CN' }] },
  ExpoLocation: {
    getForegroundPermissionsAsync: createAsyncMock({ granted: false, canAskAgain: true }),
  },
  ExpoNetwork: {
    getNetworkStateAsync: async () => ({ type: connection.isOnline ? 'WIFI' : 'NONE' }),
  },
  ExponentConstants: {
    getWebViewUserAgentAsync: createAsyncMock(userAgent),
    manifest: { name: 'Vornix', slug: 'vornix', extra: { settings } },
  },
  ExpoScreenOrientation: {
    lockAsync: async (lock: number) => {
      phone.canRotate = lock === 0;
    },
  },
  ExpoSecureStore: {
    getValueWithKeyAsync: async (key: string) => phone.secrets.get(key) ?? null,
    setValueWithKeyAsync: async (value: string, key: string) => void phone.secrets.set(key, value),
  },
  ExpoSplashScreen: { preventAutoHideAsync: createAsyncMock(), hide() {} },
  ExpoTrackingTransparency: {
    getPermissionsAsync: createAsyncMock({ status: 'granted' }),
    getAdvertisingIdAsync: createAsyncMock(null),
    requestPermissionsAsync: () =>
      showPermissionPrompt('tracking', { status: 'granted' }, { status: 'undetermined' }),
  },
  ExpoVideo: { VideoPlayer },
  ExpoWebBrowser: os === 'ios' ? { dismissBrowser: createAsyncMock() } : {},
  FileSystem: {
    cacheDirectory: 'file:///cache/',
    documentDirectory: 'file:///documents/',
    downloadFileAsync: createAsyncMock(),
    FileSystemDirectory: FileSystemEntry,
    FileSystemFile: FileSystemEntry,
  },
  NativeHelpers: {
    getUserAgent: createAsyncMock(userAgent),
    clearWebData: async () => void phone.webData.delete('pages'),
  },
};
