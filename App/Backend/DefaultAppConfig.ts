import { accountMergeText } from './accountMergeText';
import { buildConfig } from './buildConfig';
import { merged } from './tree';

const website = buildConfig.WEBVIEW_BASE_URL;
const never = '2018-01-01 23:59:59';
const noTexts: readonly string[] = [];
const noTabs: readonly { label: string; feed: string }[] = [];
const googleScopes: readonly string[] = ['email', 'profile'];

/** What is there whether the publisher sets it or not. Anything else that he leaves out is missing. */
const alwaysThere = {
  accessControl: {
    /** Web pages sign with this key what they want to be allowed; an empty one allows nothing. */
    webviewEvents: buildConfig.WEBVIEW_ACCESS_KEY,
    /** The requests of web pages that have to be allowed. */
    webviewEventsEnabled: noTexts,
  },
  account: { googleSignin: { scopes: googleScopes } },
  advertisementText: '',
  domainInternalHandle: noTexts,
  domainExternalHandle: noTexts,
  domainDeeplinkWebview: noTexts,
  /** Schemes, not hosts. */
  domainEscapeFromWebview: noTexts,
  /** Milliseconds for which a position counts as fresh. */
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

/** The app configuration until the publisher's has come. */
export const DefaultAppConfig = {
  ...alwaysThere,
  accountMerge: { text: accountMergeText },
  appLinks: {
    about: { link: `${website}/Pages/About`, isEnabled: true },
    terms: { link: `${website}/Pages/TermsOfUse`, isEnabled: true },
  },
  articleDetailRelatedArticleCount: 3,
  articleDetailSuggestedArticleCount: 3,
  commentAccessToken: buildConfig.COMMENT_ACCESS_TOKEN,
  commentDefault: { defaultCommentCount: 3, defaultReplyCount: 1 },
  /** Seconds; the reasons for a report are fetched anew when it has grown. */
  reportCommentUpdateTs: 1546300800,
  enableCategorizedVideoList: false,
  forceLogout: false,
  hotSearchKeywordCount: 10,
  /** Both in swipes. */
  photostoryOverlayAdRefreshInterval: 3,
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
  /** Days before a blocked permission is spoken of again. */
  permission: { locationRequestInterval: 7 },
  /** All in days of use. */
  popUpReview: {
    enable: false,
    firstShowDuration: 5,
    afterDismissDuration: 30,
    afterDislikeDuration: 90,
    afterLikeDuration: 365,
  },
  promptMessage: { isEnabledSubscription: false },
  /** Seconds in the background after which lists load anew. */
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
  /** Where in the recommended list each stands. */
  promotionEntrance: { isEnabled: false, position: 7 },
  hotComment: { isEnabled: false, position: 4 },
  hotSpot: { isEnabled: false, position: 10 },
  video: { ott: { isTabEnabled: false } },
  idfaPermissionRequestOption: 'permissionRequest',
};

const update = { version: 0, message: '', link: '' };

/** What only the publisher gives, each with an example of its type. */
const withoutDefault = {
  /** Where articles and issues are found on the web. */
  webHost: '',
  serverTs: 0,
  /** Builds older than the version must update, or are invited to. */
  forceUpdate: update,
  softUpdate: update,
  commentDefault: { defaultLoadMoreCount: 0 },
  coupon: { home: { v2: { enabled: false, url: '' }, demo: { enable: false, url: '' } } },
  wallet: { home: { v2: { url: '' } } },
  ticketing: { myTicketsScreen: { url: '' } },
  video: { maintenance: { isActive: false, displayMessage: '' } },
};

/** A value of the right type in every place that the app knows. */
export const appConfigExamples = merged(withoutDefault, DefaultAppConfig);

type AnyOf<Tree> = {
  readonly [Name in keyof Tree]?: Tree[Name] extends string | number | boolean | readonly unknown[]
    ? Tree[Name]
    : AnyOf<Tree[Name]>;
};

/** What the publisher has set: any part of the configuration. */
export type RemoteAppConfig = AnyOf<typeof appConfigExamples>;

export const completed = (config: RemoteAppConfig) => merged(alwaysThere, config);

/** The configuration that the app reads. */
export type AppConfig = ReturnType<typeof completed>;
