/*
 * Checks the way from a URL string to a route, in tables grouped by outcome: app links that open
 * something, app links that do nothing, coupon links, web pages with a native screen, pages that
 * open by their URL, and links without a route. The clock is frozen before each test, so the
 * timestamps in the routes can be compared exactly. The last test uses the same clock to try the
 * limits of the duplicate check.
 */
import { parseCouponUrl } from './CouponLinks';
import { getRouteFromLink, isRepeatingDeepLink } from './getRouteFromLink';
import { DO_NOTHING_ROUTE } from './linkRoutes';
import { parseLink } from './parseLink';

const getRoute = (url: string) => getRouteFromLink(parseLink(url));

const timestamp = 1_700_000_000_000;
// `void` drops the return value, because a Jest hook should return nothing or a promise. The fake
// timers also replace `Date.now()`, from which routes take their timestamp.
beforeEach(() => void jest.useFakeTimers({ now: timestamp }));

/**
 * The ID appears twice because `createArticleRoute` also passes it as `openViaDeeplink`.
 */
const article = (articleId: number) => ({
  articleId,
  isSingleArticle: true,
  openViaDeeplink: articleId,
  timestamp,
});

// Some rows fix which value wins: "ARTICLE/123?id=77" opens 77 because the query goes before the
// path, and a menu's `target` goes before its `name`. Values are decoded just once, so "%2526" in
// the target ends as "%26". An issue ID becomes the number 9, but a photo story ID stays the
// string "12".
test.each([
  ['article/123', 'ArticleDetail', article(123)],
  ['ARTICLE/123?id=77', 'ArticleDetail', article(77)],
  ['blog/5', 'VxGuestDetail', article(5)],
  ['menu?name=%E8%B4%A2%E7%BB%8F', 'Tabbar1', { targetMenuItem: '财经', timestamp }],
  [
    'menu?name=x&target=https%3A%2F%2Fa.example%2F%3Fb%3Dc%2526d',
    'Tabbar1',
    { targetLink: 'https://a.example/?b=c%26d', timestamp },
  ],
  ['tab?name=主頁', 'Tabbar1', { channelId: 'homepage', timestamp }],
  ['tab?name=专题', 'Tabbar2', { timestamp }],
  ['tab?name=我的', 'Tabbar4', { timestamp }],
  [
    'tab?name=通知中心&label=%E5%9B%9E%E5%A4%8D',
    'NotificationCenter',
    { targetMenuItem: '回复', timestamp },
  ],
  ['liveevent?code=harbour', 'LiveEvent', { code: 'harbour', skipSplashAd: true, timestamp }],
  ['ugccategory?name=a&key=b', 'Tabbar2', { categoryName: 'a', categoryId: 'b', timestamp }],
  ['issue?id=9', 'IssueDetail', { issueId: 9, timestamp }],
  ['search?keyword=C%2B%2B', 'Search', { keywords: 'C++', timestamp }],
  ['photostory?id=12', 'PhotoStoryV2', { articleId: '12', timestamp }],
  ['coupon/home/skus', 'Coupon', { path: '/home/skus' }],
  ['point', 'MyMembershipPoint', undefined],
  ['service?name=food', 'Service', { targetServiceItem: 'food' }],
  ['category?id=4', 'ActivityScreen', { categoryId: '4' }],
  ['tester?key=k', 'Tester', { key: 'k' }],
  ['wallet/home', 'WalletV2', { fromDeepLink: true }],
  ['videodetail?id=1&version=2', 'VideoDetail', { articleId: '1', version: '2' }],
  ['webview?url=https%3A%2F%2Fa.example', 'WebView', { url: 'https://a.example' }],
])('the app link %s', (link, routeName, params) => {
  // `toMatchObject` ignores extra properties, such as the `isForMembers` that the route of "point"
  // also has.
  expect(getRoute(`zabro://${link}`)).toMatchObject({ routeName, params });
});

// The rows fail at different steps. "nowhere" has no definition, "menu" lacks its required name
// although it has a target, and "issue?id=x" does get a route, which is then rejected because its
// ID is `NaN`. "constructor" would be found if the tables were plain objects.
test.each([
  'nowhere',
  'constructor',
  'tab?name=constructor',
  'menu?target=https%3A%2F%2Fa.example',
  'ticket?eventId=1&sessionId=2',
  'ugctag?tag=abc',
  'tab?name=VeVE',
  'article/%E4%',
  'issue?id=x',
  'service?name=',
  'webview',
  'wallet/other',
])('the invalid app link %s opens nothing', (link) => {
  // `toBe` demands the shared object itself, since `DO_NOTHING_ROUTE` is meant to be compared by
  // identity.
  expect(getRoute(`zabro://${link}`)).toBe(DO_NOTHING_ROUTE);
});

const available = { couponPath: '/mycoupon', usedCoupon: 'available', fromDeepLink: true };

// The same path "coupons/42" leads a member to coupon 42 and a guest to the available coupons. A
// hash keeps its case and consists of letters only, so "skus/ab1" has no page.
test.each([
  ['home/skus', true, { couponPath: '/skus', fromDeepLink: true }],
  ['home/coupons/available', true, available],
  ['coupons/42', true, { couponPath: '/coupon', couponId: '42', fromDeepLink: true }],
  ['coupons/42', false, available],
  ['skus/AbC', false, { couponPath: '/sku', skuHash: 'AbC', fromDeepLink: true }],
  ['coupons/abc', true, undefined],
  ['skus/ab1', true, undefined],
])('the coupon link %s, signed in: %s', (path, isMember, params) => {
  const page = parseCouponUrl(`/${path}`, { isEnabled: true, isMember });
  expect(page?.params).toEqual(params);
  // The switch goes before everything else: each row that opens a page above must give undefined
  // here.
  expect(parseCouponUrl(`/${path}`, { isEnabled: false, isMember })).toBeUndefined();
});

// An encoded "?" or "#" after a numeric step cuts off the rest: "/world/123%3Fa=b/7" decodes to
// "world/123?a=b/7" and becomes "world/123". Search paths are exempt, so "2026%3F" keeps its
// question mark.
test.each([
  ['www', '/', 'Tabbar1', { timestamp }],
  ['www', '/zone/7', 'Tabbar1', { zoneId: 7, timestamp }],
  ['www', '/zone/issue/x', 'Tabbar1', { channelId: 35, timestamp }],
  ['www', '/zone/16/food', 'Service', { targetServiceItem: 'food', timestamp }],
  ['www', '/zone/2/财经', 'Tabbar1', { targetMenuItem: '财经', timestamp }],
  ['www', '/channel/12', 'Tabbar1', { channelId: 12, timestamp }],
  ['www', '/channel/sports', 'Tabbar1', { targetMenuItem: 'sports', timestamp }],
  ['www', '/issue/99', 'IssueDetail', { issueId: 99, timestamp }],
  ['www', '/sns/issue/99', 'IssueDetail', { issueId: 99, timestamp }],
  ['www', '/issue', 'Tabbar1', { channelId: 35, timestamp }],
  ['www', '/module/hotnews', 'Tabbar1', { channelId: 'app_popular', timestamp }],
  ['www', '/recommend', 'Tabbar1', { channelId: 'homepage', timestamp }],
  ['www', '/search/xyz?q=A%26B', 'Search', { keywords: 'A&B' }],
  ['www', '/search/xyz', 'Search', { keywords: 'xyz' }],
  ['www', '/search/C%23', 'Search', { keywords: 'C#' }],
  ['www', '/search/2026%3F', 'Search', { keywords: '2026?' }],
  ['www', '/Zb%E5%BD%B1%E5%83%8F/12', 'PhotoStoryV2', { articleId: '12', timestamp }],
  ['www', '/photostory', 'Tabbar1', { channelId: 18 }],
  ['www', '/liveevent/harbour', 'LiveEvent', { code: 'harbour', skipSplashAd: true, timestamp }],
  ['www', '/bloggers', 'Tabbar1', { channelId: 39, timestamp }],
  ['stg-www', '/world/123', 'ArticleDetail', article(123)],
  ['www', '/world%2F123', 'ArticleDetail', article(123)],
  ['www', '/world/123%3Fa=b/7', 'ArticleDetail', article(123)],
  ['www', '/sns/a/55%23top', 'ArticleDetail', article(55)],
  ['www', '/sns/a/55', 'ArticleDetail', article(55)],
  ['blog', '/post-123.html', 'VxGuestDetail', article(123)],
  ['ugc', '/user/abc', 'Do Nothing', undefined],
  ['ugc', '/', 'Tabbar2', { timestamp }],
])('the page %s %s', (host, path, routeName, params) => {
  const route = getRoute(`https://${host}.vornix.localhost${path}`);
  // A row with undefined params checks just the route name.
  expect(route).toMatchObject({ routeName, ...(params && { params }) });
});

// The URL has to arrive unchanged, even with the broken escape "100%". "/world/123" is an article
// on the website, but not on the host "other", which is neither website nor blog.
test.each([
  'https://www.vornix.localhost/tag/7',
  'https://www.vornix.localhost/constructor/about',
  'https://www.vornix.localhost/about/100%?next=%E4%BD&a=b%26c',
  'https://blog.vornix.localhost/',
  'https://other.vornix.localhost/world/123',
])('a page without a native screen opens by its URL: %s', (targetLink) => {
  expect(getRoute(targetLink)).toEqual({
    routeName: 'Tabbar1',
    params: { targetLink, timestamp },
  });
});

// The special and Ballotix hosts lie below the publisher's domain, so they would count as its
// pages without their own checks.
test.each([
  '',
  'about',
  'https://',
  'https://news.example/world/123',
  'https://evilvornix.localhost/world/123',
  'https://www.vornix.localhost@evil.example/world/123',
  'https://special.vornix.localhost/world/123',
  'https://a.ballotix.vornix.localhost/',
  'javascript:alert(1)',
])('no native screen for the link "%s"', (link) => {
  expect(getRoute(link)).toBeNull();
});

// The limit is exclusive: 4999 ms still repeats, 5000 ms doesn't. A last opening that lies 5
// seconds in the future must not count either, although the plain difference of -5000 is below the
// limit.
test('the same link within five seconds is a duplicate', () => {
  const isRepeating = (age: number, link = 'zabro://point') =>
    isRepeatingDeepLink(parseLink('zabro://point'), { link, time: timestamp - age });
  const clockWasSetBack = isRepeating(-5000);
  const isOtherLink = isRepeating(0, 'zabro://issue');
  expect([isRepeating(4999), isRepeating(5000), clockWasSetBack, isOtherLink]).toEqual([
    true,
    false,
    false,
    false,
  ]);
});
