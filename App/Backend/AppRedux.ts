import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import { AppConstants } from './AppConstants';
import { type AdConfig, DefaultAdConfig } from './DefaultAdConfig';
import {
  type AppConfig,
  addRequiredDefaults,
  DefaultAppConfig,
  type RemoteAppConfig,
} from './DefaultAppConfig';
import { fields, flag, number, optional, type Parser, text } from './parsers';

/** A message that introduces a new feature of the app. Shown once, above the first list. */
export type FeatureIntro = Parser.Output<typeof parseFeatureIntro>;
export const parseFeatureIntro = fields({
  id: optional(number, 0),
  title: optional(text, ''),
  description: optional(text, null),
  image: optional(text, null),
  url: optional(text, null),
  isPopUp: optional(flag, false),
  isPinned: optional(flag, false),
  order: optional(number, 0),
});

export const AppStateRecord = defineRecord('AppStateRecord', {
  deviceOrientation: 'PORTRAIT',
  /** The user's A/B test group. */
  bucketId: AppConstants.DEFAULT_BUCKET_ID as string,
  /** True if a tester has selected the A/B test group. The remote config must not replace that group. */
  isCustomBucketId: false,
  showDebugDialog: false,
  showDarkModeToggle: false,
  adConfig: DefaultAdConfig,
  adConfigState: 'NOT_ASKED',
  appConfig: DefaultAppConfig as AppConfig,
  appConfigState: 'NOT_ASKED',
  /** Identifies the last applied remote config, so the app doesn't apply the same config again. */
  configSource: null as string | null,
  /** In milliseconds. */
  lastSoftUpdatePromptShowAt: null as number | null,
  onesignalPlayerId: null as string | null,
  isAppFirstStart: true,
  testerKey: null as string | null,
  /** The last link that was opened, and when. */
  lastDeepLink: {
    link: null as string | null,
    time: null as number | null,
    screenKey: null as string | null,
  },
  featureIntro: null as FeatureIntro | null,
  shownIntro: [] as readonly number[],
  isIdfaInfoShown: false,
  isIdfaSet: false,
});

const INITIAL_STATE = AppStateRecord();

export const App = defineSlice(
  {
    key: 'app',
    initial: INITIAL_STATE,
    stored: {
      // Encrypt the stored slice, because the remote config contains API keys.
      secret: true,
      transient: ['lastDeepLink'],
      // Add defaults for values that an older app version hasn't stored.
      read: (state) => state.update('appConfig', addRequiredDefaults),
    },
    resetOn: 'nothing',
  },
  (on, sets) => ({
    toggleDebugDialog: sets('showDebugDialog'),
    toggleDarkModeButton: sets('showDarkModeToggle'),

    loadAllRemoteConfig: on(),
    setBucketId: on(
      (bucketId: string, isCustomBucketId = false) => ({ bucketId, isCustomBucketId }),
      (state, { bucketId, isCustomBucketId }) =>
        state.isCustomBucketId && !isCustomBucketId && bucketId !== 'default'
          ? state
          : state.merge({ bucketId, isCustomBucketId }),
    ),
    loadAdConfigRequest: on(undefined, (state) => state.set('adConfigState', 'LOADING')),
    loadAdConfigSuccess: on(
      (adConfig: AdConfig) => ({ adConfig }),
      (state, { adConfig }) => state.merge({ adConfigState: 'SUCCESS', adConfig }),
    ),
    loadAdConfigFailure: on(undefined, (state) => state.set('adConfigState', 'FAILURE')),
    loadAppConfigRequest: on(undefined, (state) => state.set('appConfigState', 'LOADING')),
    loadAppConfigSuccess: on(
      (appConfig: RemoteAppConfig) => ({ appConfig }),
      (state, { appConfig }) =>
        state.merge({ appConfigState: 'SUCCESS', appConfig: addRequiredDefaults(appConfig) }),
    ),
    loadAppConfigFailure: on(
      (error: string) => ({ error }),
      (state, { error }) => state.set('appConfigState', `FAILURE: ${error}`),
    ),
    setConfigSource: sets('configSource'),
    /** Dispatched when the remote config announces new reasons for reporting a comment. */
    reportReasonsChanged: on(),

    setLastSoftUpdatePromptShowAt: on(
      () => ({ time: Date.now() }),
      (state, { time }) => state.set('lastSoftUpdatePromptShowAt', time),
    ),
    updateOnesignalPlayerId: sets('onesignalPlayerId'),
    updateDeviceOrientation: sets('deviceOrientation'),
    firstLaunch: on(undefined, (state) => state.set('isAppFirstStart', false)),
    setTesterKey: sets('testerKey'),
    setLastDeepLink: on(
      (link: string, screenKey: string | null) => ({ link, time: Date.now(), screenKey }),
      (state, { link, time, screenKey }) => state.set('lastDeepLink', { link, time, screenKey }),
    ),

    getFeatureIntro: on(),
    getFeatureIntroSuccess: sets('featureIntro'),
    setShownIntro: on(
      (introId: number) => ({ introId }),
      (state, { introId }) => state.update('shownIntro', (shown) => [...shown, introId]),
    ),

    closeIdfaScreen: on(undefined, (state) => state.set('isIdfaInfoShown', true)),
    setIdfa: on(undefined, (state) => state.set('isIdfaSet', true)),
  }),
);

export const { Actions: AppActions } = App;

declare module '@/Store/state' {
  interface StoreState {
    app: typeof INITIAL_STATE;
  }
}
