/** The key that signs the JWT with a web page's permissions. */
export const webPageAccessKey = '5a0d8f1c3b7e4296a8c1d2e3f4051627';

/** Contains every key that the app reads, and enables the features that are off by default. */
const app = {
  webHost: 'www.vornix.localhost',
  accessControl: { webviewEvents: webPageAccessKey, webviewEventsEnabled: [] },
  account: { googleSignin: { scopes: ['email', 'profile'] } },
  accountMerge: {
    text: {
      checkbox: '我已阅读并同意账号合并条款',
      promptMerge: '这个手机号码已经绑定另一个账号，要把两个账号合并吗？',
      TNC: '账号合并条款\n一、合并后，两个账号的积分相加，收藏合在一起。\n二、评论保留在原来的文章下，以保留账号的名字显示。\n三、合并不能撤销，被合并的账号不能再登录。',
      warning: '合并后，另一个账号的登录方式和优惠券将不再保留。',
    },
  },
  advertisementText: '广告',
  appLinks: {
    about: { link: '{website}/Pages/About', isEnabled: true },
    terms: { link: '{website}/Pages/TermsOfUse', isEnabled: true },
  },
  commentAccessToken: 'sandbox',
  commentDefault: { defaultCommentCount: 3, defaultReplyCount: 1, defaultLoadMoreCount: 10 },
  coupon: {
    home: {
      v2: { enabled: true, url: 'http://coupon.vornix.localhost/' },
      demo: { enable: true, url: '{website}/coupon/demo' },
    },
  },
  domainDeeplinkWebview: ['vornix.localhost'],
  domainEscapeFromWebview: ['mailto:', 'tel:'],
  domainExternalHandle: ['store.vornix.localhost'],
  domainInternalHandle: ['vornix.localhost'],
  // Version 0 is older than any app, so no update prompt is shown.
  forceUpdate: {
    version: 0,
    message: '请更新到最新版本，\\n旧版本已停止服务。',
    link: '{website}/app',
  },
  softUpdate: { version: 0, message: '新版本来了，\\n阅读更顺畅。', link: '{website}/app' },
  geolocation: { updateInterval: 20000 },
  hotComment: { isEnabled: true, position: 4 },
  hotSearchKeywordCount: 10,
  hotSpot: { isEnabled: true, position: 10 },
  idfaPermissionRequestOption: 'permissionRequest',
  isMyPointQRCodeEnable: true,
  isPGCReactionEnable: true,
  isPhotostoryOverlayAdRefreshEnable: true,
  isPhotostoryOverlayAdReopenEnable: true,
  isPointSystemEnable: true,
  launchImage: {
    isEnable: false,
    start: '2018-01-01 23:59:59',
    end: '2018-01-01 23:59:59',
    url: '{sandbox}/media/skyline/launch.webp',
  },
  memberReferral: {
    isMemberReferralEnable: true,
    beingReferPointAmount: 500,
    referUserPointAmount: 1000,
  },
  myPointInstructionManual: { link: '{website}/pages/points', isEnabled: true },
  notificationCenterTabs: [
    { label: '通知', feed: 'userfeed' },
    { label: '新闻', feed: 'newsfeed' },
  ],
  permission: { locationRequestInterval: 7 },
  photostoryOverlayAdRefreshInterval: 3,
  photostoryOverlayAdReopenInterval: 10,
  popUpReview: {
    enable: true,
    firstShowDuration: 5,
    afterDismissDuration: 30,
    afterLikeDuration: 365,
  },
  promotionEntrance: { isEnabled: true, position: 7 },
  promptMessage: { isEnabledSubscription: true },
  reloadAppTime: 3600,
  reportCommentUpdateTs: 1546300801,
  serviceTokensValidForMs: 86400000,
  share: { sponsorMessage: '本文由合作伙伴支持刊出' },
  // Off, as a full-screen ad at every app start would slow down development.
  splashAdControl: {
    enableAdInColdStart: false,
    enableInSwitchChannel: false,
    enableLoadingSpinner: true,
    loadingSpinnerTime: 2000,
  },
  ticketing: { myTicketsScreen: { url: '{website}/tickets' } },
  video: {
    maintenance: { isActive: false, displayMessage: '节目正在维护，\\n请稍后再回来。' },
    ott: { isTabEnabled: true },
  },
  wallet: {
    coupon: { enable: true },
    home: { v2: { url: '{website}/wallet' } },
    onlinePayment: { enable: true },
  },
};

/**
 * The second list repeats the sizes of the first and adds a taller one. Several slots refer to the
 * same array, so changing one in place would change all of them. In the finished config each slot
 * has its own JSON text.
 */
const [rectangle, tall] = [
  [
    [300, 250],
    [300, 300],
  ],
  [
    [300, 250],
    [300, 300],
    [320, 480],
  ],
];

/** Slots are numbered from 1, list positions from 0. "13...9" stands for the positions 13, 22, 31 and so on. */
const createAdSlots = (positions: string[], sizes: number[][]) => ({
  pos: keyByOneBasedIndex(positions),
  sizes: keyByOneBasedIndex(positions.map(() => sizes)),
});

/**
 * Turns ['4', '13...9'] into { 1: '4', 2: '13...9' }, so that flattening gives each slot a key of
 * its own that ends in its number. Without this step the array would become a single JSON value.
 * `createAdSlots` may use this constant although it stands above it, because it is first called
 * further down, in `ads`. That object must therefore stay below both helpers.
 */
const keyByOneBasedIndex = (entries: unknown[]) =>
  Object.fromEntries(entries.map((entry, at) => [at + 1, entry]));

/**
 * Entries come in two shapes. Those with a plain `pos` or `name` describe a single slot and give
 * keys without a number, such as `adConfig_PHOTOSTORY_DEFAULT_pos`. Numbered ones give a key per
 * slot, such as `adConfig_LIST_RECOMMEND_pos_2` with the value "13...9". The outer array in the
 * sizes of LIVE_EVENT is the list of slots. With one level less, slot 1 would get a bare pair
 * instead of a list of pairs.
 */
const ads = {
  OPENING_SPLASH: { name: '_splashad_1' },
  VIDEO_PREROLL_VASTURL: {
    name: '{sandbox}/api/ADS/gampad/live/ads?sz=640x360&iu=/123/main/vx_app_video_preroll&impl=s&gdfp_req=1&env=vp&output=vast&unviewed_position_start=1&url=[referrer_url]&description_url=[description_url]&correlator=[timestamp]',
  },
  PHOTOSTORY_DEFAULT: { name: '_galleryad_1', pos: '1...5', sizes: [[300, 250]] },
  ARTICLE_DETAIL_DEFAULT: { name: '_articlead_1', pos: '3...3', sizes: [[300, 250]] },
  PHOTOSTORY_OVERLAY_AD: {
    name: '_overlayerad_1',
    pos: '0...10',
    sizes: [
      [320, 100],
      [320, 50],
    ],
  },
  LIST_DEFAULT: createAdSlots(['1', '3', '12...9'], rectangle),
  LIST_RECOMMEND: createAdSlots(['4', '13...9'], tall),
  LIST_HOT: createAdSlots(['2', '11...9'], rectangle),
  LIST_CATEGORY_19: createAdSlots(['3', '10...7'], rectangle),
  LIST_HOT_COMMENT: createAdSlots(['1', '3', '7...4'], [[300, 250]]),
  ISSUE_DETAIL: createAdSlots(['1', '3...4'], rectangle),
  LIVE_EVENT: {
    name: keyByOneBasedIndex(['_liveevent_1']),
    sizes: keyByOneBasedIndex([[[300, 250]]]),
  },
};

/** Flattens nested objects: keys are joined by "_". */
function flattenConfig(prefix: string, value: unknown): [string, string][] {
  // Only plain objects are taken apart. Arrays stay whole, so `appConfig_domainInternalHandle` is
  // one key with a JSON array as its value. An empty object leaves no key at all.
  if (typeof value === 'object' && value !== null && !Array.isArray(value)) {
    return Object.entries(value).flatMap(([name, inner]) =>
      flattenConfig(`${prefix}_${name}`, inner),
    );
  }
  // Strings are stored as they are, because JSON would put quotes around them and escape their
  // line breaks. Everything else becomes JSON text: the version 0 turns into "0" and false into
  // "false". Values must not be undefined, as `JSON.stringify` gives no string for it.
  return [[prefix, typeof value === 'string' ? value : JSON.stringify(value)]];
}

/**
 * The flat map of strings that the Remote Config endpoint sends, after laying the sandbox's own
 * config over it. An override must therefore use the full flattened key, such as
 * `appConfig_hotComment_position`, and replaces just that value. As "_" also occurs within names,
 * two paths could give the same key; the later one would then win without an error. The prefixes
 * keep the app's settings and the ad slots apart.
 */
export const sampleConfig: Record<string, string> = Object.fromEntries([
  ['bucketId', '00000'],
  ...flattenConfig('appConfig', app),
  ...flattenConfig('adConfig', ads),
]);
