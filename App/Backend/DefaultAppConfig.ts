import { accountMergeText } from './accountMergeText';
import { buildConfig } from './buildConfig';
import { mergeTrees } from './tree';

const website = buildConfig.WEBVIEW_BASE_URL;
const never = '2018-01-01 23:59:59';
const noStrings: readonly string[] = [];
const noTabs: readonly { label: string; feed: string }[] = [];
const googleScopes: readonly string[] = ['email', 'profile'];

/** Defaults for the values that the app always needs, even if the remote config lacks them. */
const requiredConfig = {
  accessControl: {
    /** Verifies the JWT that contains a web page's permissions. Without this key, no page has permissions. */
    webviewEvents: buildConfig.WEBVIEW_ACCESS_KEY,
    /** Protected requests, such as `OPEN_SHARE_DIALOG`. A web page needs a permission in its JWT to send them. */
    webviewEventsEnabled: noStrings,
  },
  account: { googleSignin: { scopes: googleScopes } },
  advertisementText: '',
  domainInternalHandle: noStrings,
  domainExternalHandle: noStrings,
  domainDeeplinkWebview: noStrings,
  /** URL schemes whose links open another app instead of the WebView. */
  domainEscapeFromWebview: noStrings,
  /** How long the app reuses the device's position before it requests a new one, in milliseconds. */
  geolocation: { updateInterval: 20_000 },
  memberReferral: {
    isMemberReferralEnable: false,
    beingReferPointAmount: 500,
    referUserPointAmount: 1000,
    referPeriodExceededDay: 30,
  },
  myPointInstructionManual: { link: '', isEnabled: false },
  notificationCenterTabs: noTabs,
  splashAdControl: {
    enableAdInColdStart: false,
    enableInSwitchChannel: false,
    enableLoadingSpinner: true,
    loadingSpinnerTime: 2000,
  },
};

/** Used until the remote config has loaded. */
export const DefaultAppConfig = {
  ...requiredConfig,
  accountMerge: { text: accountMergeText },
  appLinks: {
    about: { link: `${website}/Pages/About`, isEnabled: true },
    terms: { link: `${website}/Pages/TermsOfUse`, isEnabled: true },
  },
  articleDetailRelatedArticleCount: 3,
  articleDetailSuggestedArticleCount: 3,
  commentAccessToken: buildConfig.COMMENT_ACCESS_TOKEN,
  commentDefault: { defaultCommentCount: 3, defaultReplyCount: 1 },
  /** When the reasons for reporting a comment last changed, in seconds. If it increases, the app refetches them. */
  reportCommentUpdateTs: 1546300800,
  enableCategorizedVideoList: false,
  forceLogout: false,
  hotSearchKeywordCount: 10,
  /** Number of swipes after which the ad is refreshed. */
  photostoryOverlayAdRefreshInterval: 3,
  /** Number of swipes after which a closed ad opens again. */
  photostoryOverlayAdReopenInterval: 10,
  isPointSystemEnable: false,
  isReactionEnable: false,
  isPGCReactionEnable: false,
  isShareTicketEnabled: false,
  isUgcEnable: true,
  isUgcLinkifyEnable: true,
  isWalletSystemEnable: false,
  isMyPointQRCodeEnable: false,
  isSearchFansPageEnable: true,
  isPhotostoryOverlayAdRefreshEnable: true,
  isPhotostoryOverlayAdReopenEnable: true,
  isPuaEnable: false,
  launchImage: { isEnable: false, start: never, end: never, url: '' },
  merchant: { supportEmail: '' },
  notifyFeaturesUpdate: '',
  /** Days until the app reminds the user again that the location permission is blocked. */
  permission: { locationRequestInterval: 7 },
  /** The durations are in days. Only days on which the app was used count. */
  popUpReview: {
    enable: false,
    firstShowDuration: 5,
    afterDismissDuration: 30,
    afterDislikeDuration: 90,
    afterLikeDuration: 365,
  },
  promptMessage: { isEnabledSubscription: false },
  /** Seconds in the background after which the lists reload. */
  reloadAppTime: 3600,
  serviceTokensValidForMs: 86_400_000,
  share: { sponsorMessage: '' },
  ugcMenuType: 4,
  wallet: {
    briefTerms: { content: '', version: 0 },
    creditCardTerms: { content: '' },
    earnPointsUrl: '',
    adhocCoupon: { hasCoupon: false, couponUrl: '' },
    supportEmail: '',
    tutorialUrl: '',
    verificationChargeNotice: { content: '' },
    onlinePayment: { enable: false },
    coupon: { enable: false },
    transactions: { webViewEnable: false, url: '' },
  },
  ticketing: { myTicketsScreen: { version: 'v1' } },
  /** The carousels in the list of recommendations. `position` is their index in the list. */
  promotionEntrance: { isEnabled: false, position: 7 },
  hotComment: { isEnabled: false, position: 4 },
  hotSpot: { isEnabled: false, position: 10 },
  video: { ott: { isTabEnabled: false } },
  idfaPermissionRequestOption: 'permissionRequest',
};

const update = { version: 0, message: '', link: '' };

/** Config keys that have no default. Their values are only examples of the expected type. */
const examplesWithoutDefault = {
  /** Host of article and issue URLs. */
  webHost: '',
  serverTs: 0,
  /** App versions below `forceUpdate.version` must be updated. Below `softUpdate.version`, an update is optional. */
  forceUpdate: update,
  softUpdate: update,
  commentDefault: { defaultLoadMoreCount: 0 },
  coupon: { home: { v2: { enabled: false, url: '' }, demo: { enable: false, url: '' } } },
  wallet: { home: { v2: { url: '' } } },
  ticketing: { myTicketsScreen: { url: '' } },
  video: { maintenance: { isActive: false, displayMessage: '' } },
};

/** An example value for every known key. Remote values must have the same type as their example. */
export const appConfigExamples = mergeTrees(examplesWithoutDefault, DefaultAppConfig);

type DeepPartial<Tree> = {
  readonly [Name in keyof Tree]?: Tree[Name] extends string | number | boolean | readonly unknown[]
    ? Tree[Name]
    : DeepPartial<Tree[Name]>;
};

/** The remote config: any key may be missing. */
export type RemoteAppConfig = DeepPartial<typeof appConfigExamples>;

export const addRequiredDefaults = (config: RemoteAppConfig) => mergeTrees(requiredConfig, config);

/** The app config in the store. */
export type AppConfig = ReturnType<typeof addRequiredDefaults>;
