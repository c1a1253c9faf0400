import type { Action } from '@/Store/action';
import type { ListParams } from './ListParams';

/** An article or a post, alone or among those of its list. */
type TextToRead = FromLink & {
  articleId?: ArticleId;
  isSingleArticle?: boolean;
  listParams?: ListParams;
  itemIndex?: number;
  isScrollToCommentSection?: boolean;
  openViaDeeplink?: ArticleId;
  title?: string;
};

/**
 * What each screen can be opened with, for all navigators in one flat table. A route that stands
 * for `None` takes nothing.
 */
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
  ArticleDetail: TextToRead;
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
  /** The event for which the tickets are. */
  MyTicketsScreen: { sessionId?: string };
  NotificationCenter: FromLink & { targetMenuItem?: string };
  NotificationSetting: None;
  PayPointScanResultScreen: PointTransfer;
  PayPointScannerScreen: { amount: number };
  PayPointScreen: None;
  PhotoStory: { articleId: ArticleId; mediaId?: MediaId; mainImage?: Picture };
  PhotoStoryForIssue: { medias: readonly Picture[]; mediaId?: MediaId };
  PhotoStoryV2: FromLink & { articleId: ArticleId; mediaId?: MediaId; isFromDeepLink?: boolean };
  Profile: None;
  PromptMessageTest: None;
  ScanResultScreen: { data?: string; scan?: string };
  ScannerScreen: None;
  Search: FromLink & { keywords?: string };
  Setting: None;
  TransactionListScreen: None;
  UserTimeBasedQrCode: None;
  VerifyPhoneNumber: VerifyPhoneParams;
  VideoDetail: {
    articleId?: ArticleId;
    title?: string;
    /** The programme that it belongs to; the episode itself tells where this is missing. */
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
  VxGuestDetail: TextToRead;
  WalletV2: { fromDeepLink?: boolean };
  WebView: {
    url?: string;
    scriptTag?: string;
    baseUrl?: string;
    title?: string;
    /** What the page calls itself, for as long as it stays at its address. */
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

/** What the screen of pictures needs to know of each. */
type Picture = {
  media_id?: string;
  caption?: string;
  width?: number;
  height?: number;
  cdnUrl?: string | null;
};

/** A link that is opened again carries a newer time, so that its screen acts on it again. */
type FromLink = { timestamp?: number };

type PointTransfer = { amount: number } & (
  | {
      /** What was read from the other member's code. */
      data: string;
      /** By this key the screen finds what has come of it. It sends nothing. */
      scan?: string;
    }
  | {
      /** It has been done already, by the `actor` who read the code of the other account. */
      skipRequestOnMount: true;
      actor?: string;
      targetAccountId?: string;
    }
);

/** Where a reader was who writes to the help desk. */
type FeedbackEntrance = 'Me' | 'Article' | 'Rating' | 'Wallet';

/** What the login chooser does at once, in place of the reader. */
export type FastActionType =
  'BIND_PHONE' | 'PHONE_LOGIN' | 'FACEBOOK_LOGIN' | 'GOOGLE_LOGIN' | 'EMAIL_LOGIN';

type SignInParams = {
  /** What the reader wanted to do before signing in. */
  successAction?: Action | (() => void);
  /** The screen to return to after success. */
  backScreenKey?: string;
};
export type BindParams = SignInParams & {
  title?: string;
  isAuthenticateAction?: boolean;
  manualBind?: boolean;
  originateFromView?: string;
  /** Opens without moving, as if it had been there before. */
  customTransition?: 'SKIP';
};
type VerifyPhoneParams = BindParams & {
  countryCode?: string;
  nationalNumber?: string;
};
type EmailPasswordParams = SignInParams & { email?: string };
