import type { Action } from '@/Store/action';
import type { ListParams } from './ListParams';

/** An article or a blog post, shown on its own or in a pager with the other articles of its list. */
type ArticleParams = FromLink & {
  articleId?: ArticleId;
  isSingleArticle?: boolean;
  listParams?: ListParams;
  itemIndex?: number;
  isScrollToCommentSection?: boolean;
  openViaDeeplink?: ArticleId;
  title?: string;
};

/** The params of all screens, in all navigators. */
export type RouteParams = {
  // Root stack
  MainApp: None;
  Auth: SignInParams & {
    title?: string;
    hideHeader?: boolean;
    unmountCallback?: () => void;
    payload?: object;
  };
  ChangeFontScale: None;
  Feedback: { entrance?: FeedbackEntrance; articleId?: ArticleId };
  LocationPermission: { serviceKey?: string; redirect?: boolean };
  IDFASetting: None;

  // Tabs
  Tabbar1: FromLink & { targetTab?: number; targetMenuItem?: string; targetLink?: string };
  Tabbar2: FromLink & { categoryName?: string; categoryId?: string };
  Tabbar4: FromLink;

  // Main stack
  Main: None;
  About: None;
  ActivityScreen: { categoryId: string; name: string };
  ArticleDetail: ArticleParams;
  ArticleDetailPhotoStoryV2: { articleId: ArticleId; mediaId?: MediaId; isFromDeepLink?: boolean };
  AutoplaySetting: None;
  BindEmail: BindParams;
  BindPhoneNumber: BindParams;
  Bookmark: None;
  BoundAccounts: None;
  CollectPointScanResultScreen: PointTransfer;
  CollectPointScannerScreen: { amount: number };
  CollectPointScreen: None;
  CommonInfoScreen: { title?: string; displayData?: string };
  CouponV2: FromLink & {
    couponPath?: string;
    couponId?: string;
    skuHash?: string;
    fromDeepLink?: boolean;
    usedCoupon?: string;
    hideHeader?: boolean;
    headerTitle?: string;
  };
  DebugMode: None;
  DebugModeTesterKey: None;
  EditDistrict: None;
  EditDob: None;
  EditGender: None;
  EditNickname: None;
  EmailPassword: EmailPasswordParams;
  Fan: None;
  Follow: None;
  HotCommentListScreen: { listType?: string; articleId?: ArticleId };
  Issue: None;
  IssueDetail: FromLink & {
    issueId: number | string;
    issueTitle?: string;
    webHost?: string;
  };
  IssueMore: {
    issueId: number | string;
    blockIndex: number;
    blockId?: number | string;
    title?: string;
    webHost?: string;
  };
  LiveEvent: FromLink & { code?: string; skipSplashAd?: boolean };
  MemberReferral: None;
  MyMembershipPoint: None;
  MyTicketOrdersScreen: None;
  /** The event session whose tickets are shown. */
  MyTicketsScreen: { sessionId?: string };
  NotificationCenter: FromLink & { targetMenuItem?: string };
  NotificationSetting: None;
  PayPointScanResultScreen: PointTransfer;
  PayPointScannerScreen: { amount: number };
  PayPointScreen: None;
  PhotoStory: { articleId: ArticleId; mediaId?: MediaId; mainImage?: StoryImage };
  PhotoStoryForIssue: { medias: readonly StoryImage[]; mediaId?: MediaId };
  PhotoStoryV2: FromLink & { articleId: ArticleId; mediaId?: MediaId; isFromDeepLink?: boolean };
  Profile: None;
  PromptMessageTest: None;
  ScanResultScreen: { data?: string; scanId?: string };
  ScannerScreen: None;
  Search: FromLink & { keywords?: string };
  Setting: None;
  TransactionListScreen: None;
  UserTimeBasedQrCode: None;
  VerifyPhoneNumber: VerifyPhoneParams;
  VideoDetail: {
    articleId?: ArticleId;
    title?: string;
    /** The programme of this episode. Default: the programme in the episode's data. */
    tab?: {
      code: string;
      color: string;
      title: string;
      sectionCommentHeader?: string;
      sectionRecommendationHeader?: string;
    };
    isScrollToCommentSection?: boolean;
    isSingleArticle?: boolean;
    videoId?: string;
    version?: string;
  };
  VxGuestDetail: ArticleParams;
  WalletV2: { fromDeepLink?: boolean };
  WebView: {
    url?: string;
    scriptTag?: string;
    baseUrl?: string;
    title?: string;
    /** The title that the web page has set. Reset when the page's URL changes. */
    headerTitle?: string;
    screenName?: string;
    hideHeader?: boolean;
    disableDismissGesture?: boolean;
    unmountCallback?: (url: string) => void;
  };
  WebviewTestScreen: None;

  // Sign-in stack, inside `Auth`
  Login: SignInParams & {
    title?: string;
    fastInAction?: FastActionType;
    shouldSkipHome?: boolean;
    loginCallback?: () => void;
    unmountCallback?: () => void;
    payload?: object;
  };
  LoginVerifyPhoneNumber: VerifyPhoneParams;
  LoginWithEmail: BindParams;
  LoginWithEmailPassword: EmailPasswordParams;
  LoginWithPhoneNumber: BindParams;
  NewMember: SignInParams;
  ResetPassword: { token?: string };
  SSOLogin: RouteParams['Auth'];

  // Wallet stack, inside `WalletV2`
  QRCodeScanner: None;
  WalletHomeWebView: RouteParams['WalletV2'];
};

export type RouteName = keyof RouteParams;

type None = undefined;
type ArticleId = number | string;
type MediaId = number | string;

/** An image of a photo story. */
type StoryImage = {
  media_id?: string;
  caption?: string;
  width?: number;
  height?: number;
  cdnUrl?: string | null;
};

/** The time at which a link opened the screen. The time changes if the user opens the same link again. */
type FromLink = { timestamp?: number };

type PointTransfer = { amount: number } & (
  | {
      /** The content of the other member's QR code. */
      data: string;
      /** Identifies the transfer request that the scanner has sent. The screen shows the result of this request. */
      scanId?: string;
    }
  | {
      /** Another member has scanned this member's QR code and transferred the points. Only show the result. */
      skipRequestOnMount: true;
      /** The account ID of the member who scanned the QR code. */
      actor?: string;
      /** The account ID of the member whose QR code was scanned. */
      targetAccountId?: string;
    }
);

/** The screen from which the user opened the feedback form. */
type FeedbackEntrance = 'Me' | 'Article' | 'Rating' | 'Wallet';

/** The method that the sign-in screen starts automatically. */
export type FastActionType =
  'BIND_PHONE' | 'PHONE_LOGIN' | 'FACEBOOK_LOGIN' | 'GOOGLE_LOGIN' | 'EMAIL_LOGIN';

type SignInParams = {
  /** Dispatched or called after the user has signed in, to continue what the user was doing. */
  successAction?: Action | (() => void);
  /** The key of the screen to return to after signing in. */
  backScreenKey?: string;
};
export type BindParams = SignInParams & {
  title?: string;
  isAuthenticateAction?: boolean;
  manualBind?: boolean;
  originateFromView?: string;
  /** `SKIP` opens the screen without an animation. */
  customTransition?: 'SKIP';
};
type VerifyPhoneParams = BindParams & {
  countryCode?: string;
  nationalNumber?: string;
};
type EmailPasswordParams = SignInParams & { email?: string };
