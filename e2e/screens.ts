/*
 * Maps route names to a text that proves the screen has loaded, plus the params to open it with.
 * The mapped return type makes the compiler demand an entry for each route outside
 * `ContainerRoute`, so a new route fails type checking until it gets an example here. Params are
 * checked against their own route, but they are optional in the tuple, so leaving out params that
 * a screen needs is not a type error.
 */
import type { RouteName, RouteParams } from '../App/Navigation/RouteParams.ts';

/** Routes without an example, because they always open together with another route. */
type ContainerRoute = 'MainApp' | 'Main' | 'SSOLogin' | 'WalletHomeWebView';

/** The text appears once the content has loaded, and is the same in simplified and traditional Chinese. */
type Example<Name extends RouteName> = [expectedText: string, params?: RouteParams[Name]];

/** Returns an example of every screen. The examples need user 8 to be signed in and to have one bookmark. */
export const getScreenExamples = (
  port: string,
): { [Name in Exclude<RouteName, ContainerRoute>]: Example<Name> } => {
  // The caption is both the input and the expected text of `PhotoStoryForIssue`, so the two cannot
  // drift apart. The address depends on the port, which is why the examples come from a function
  // and not from a constant.
  const picture = { caption: '晨雾中的灯塔', cdnUrl: `http://localhost:${port}/media/sea/7.webp` };
  // Shared by both screens that verify a phone number. They join the parts for display: `852` and
  // `91110001` are expected as `(852) 91110001`, so a change here needs the same change in those
  // two texts.
  const phone = { countryCode: '852', nationalNumber: '91110001' };
  // The other texts and ids must match the content that the app is served. A text that also
  // appears on the previous screen would prove nothing, so choose one that belongs to the content
  // of the screen itself.
  return {
    Tabbar1: ['海岸'],
    Tabbar2: ['挑山工'],
    Tabbar4: ['林远'],

    Auth: ['Twitter'],
    ChangeFontScale: ['大小'],
    Feedback: ['请输入你的意见'],
    IDFASetting: ['使用合作'],
    LocationPermission: ['取用你的位置'],

    About: ['1.0.0'],
    ActivityScreen: ['十二公里', { categoryId: '64', name: '旅行' }],
    ArticleDetail: ['清晨六', { articleId: 64001, isSingleArticle: true }],
    ArticleDetailPhotoStoryV2: ['1/12', { articleId: 64001 }],
    AutoplaySetting: ['Wi-Fi'],
    BindEmail: ['电邮地址'],
    BindPhoneNumber: ['+852'],
    Bookmark: ['十二公里'],
    BoundAccounts: ['91110001'],
    CollectPointScanResultScreen: ['50 积分', { amount: 50, skipRequestOnMount: true }],
    CollectPointScannerScreen: ['50 积分', { amount: 50 }],
    CollectPointScreen: ['积分数额'],
    CommonInfoScreen: ['5d0f4c1e', { title: 'ID', displayData: '5d0f4c1e-7c52-4f0a-9b3e' }],
    CouponV2: ['咖啡一杯', {}],
    DebugMode: ['Bucket'],
    DebugModeTesterKey: ['Set Tester Key'],
    EditDistrict: ['灣仔區'],
    EditDob: ['1990'],
    EditGender: ['女'],
    EditNickname: ['林远'],
    EmailPassword: ['重设密码', { email: 'alian@vornix.example' }],
    Fan: ['钟表铺傅三'],
    Follow: ['钟表铺傅三'],
    HotCommentListScreen: ['的冰箱', {}],
    Issue: ['挑山工'],
    IssueDetail: ['里斯本', { issueId: 9002 }],
    IssueMore: ['柴油渡', { issueId: 9001, blockIndex: 2, blockId: 'more' }],
    LiveEvent: ['19:40', { code: 'harbour' }],
    MemberReferral: ['招募好友'],
    MyMembershipPoint: ['2180'],
    MyTicketOrdersScreen: ['渡轮上的弦乐四重奏'],
    MyTicketsScreen: ['3 排 7 座', { sessionId: '8101' }],
    NotificationCenter: ['邱见微回复了你的评论'],
    NotificationSetting: ['接收推送通知'],
    PayPointScanResultScreen: ['50 积分', { amount: 50, skipRequestOnMount: true }],
    PayPointScannerScreen: ['50 积分', { amount: 50 }],
    PayPointScreen: ['积分数额'],
    PhotoStory: ['1/4', { articleId: 7014 }],
    PhotoStoryForIssue: [picture.caption, { medias: [picture] }],
    PhotoStoryV2: ['1/10', { articleId: 7011 }],
    Profile: ['林远'],
    PromptMessageTest: ['Important Style'],
    QRCodeScanner: ['请扫描对方二维码'],
    ScanResultScreen: ['处理中', { data: 'USED' }],
    ScannerScreen: ['请扫描二维码'],
    Search: ['礁石', { keywords: '潮汐' }],
    Setting: ['推送通知'],
    TransactionListScreen: ['参加读者问卷'],
    UserTimeBasedQrCode: ['有效时间'],
    VerifyPhoneNumber: ['(852) 91110001', phone],
    VideoDetail: ['走进临溪', { articleId: 7001 }],
    VxGuestDetail: ['本子是蓝布面的', { articleId: 701, isSingleArticle: true }],
    WalletV2: ['237.00', {}],
    WebView: ['江水倒流', { url: `http://www.vornix.localhost:${port}/tides` }],
    WebviewTestScreen: ['In-App Browser'],

    Login: ['Google'],
    LoginVerifyPhoneNumber: ['(852) 91110001', phone],
    LoginWithEmail: ['电邮地址'],
    LoginWithEmailPassword: ['重设密码', { email: 'alian@vornix.example' }],
    LoginWithPhoneNumber: ['+852'],
    NewMember: ['你的暱称会'],
    ResetPassword: ['请输入新密码', { token: 'a' }],
  };
};
