/*
 * Renders the coupon site from one fixed list that serves both as the catalog and as the member's
 * own coupons. renderCouponPage picks a view from the path: the member's coupons, one coupon, one
 * offer, or the list of offers as the fallback. The views share the list and detail renderers,
 * which differ in the link or extra markup that the caller supplies. Pages are rendered anew for
 * each request, and no request changes the list.
 */
import type { Scene } from '../story.ts';
import { callAppScript } from './callApp.ts';
import { escapeHtml, renderPage } from './page.ts';
import { renderQrCode } from './qrCode.ts';

/**
 * An entry without an ID is an offer that the member doesn't hold, such as ferry. An entry with an
 * ID is both an offer and the member's coupon.
 */
type Coupon = {
  /** Identifies the offer in URLs. */
  sku: string;
  /** The ID of the member's coupon, and the reason if the coupon is no longer valid. */
  id?: string;
  invalidReason?: '已使用' | '已过期';
  shop: string;
  title: string;
  points: number;
  scene: Scene;
  terms: string;
};

/**
 * IDs are strings because they are compared directly with a part of the URL path.
 */
const coupons: Coupon[] = [
  {
    sku: 'pourover',
    id: '42',
    shop: '渡口咖啡',
    title: '手冲咖啡一杯',
    points: 300,
    scene: 'kitchen',
    terms: '领取后七天内有效，任何一家分店都可以兑换。豆子当天选，加冰不加价。',
  },
  {
    sku: 'matinee',
    id: '57',
    shop: '海港电影院',
    title: '工作日日场票减二十元',
    points: 450,
    scene: 'museum',
    terms: '周一至周五十七点以前的场次适用，节假日除外。每张票限用一张。',
  },
  {
    sku: 'ferry',
    shop: '长风轮渡',
    title: '夜航往返，第二人免费',
    points: 600,
    scene: 'sea',
    terms: '须提前一天在码头窗口订位。遇大风停航时，优惠券顺延三十天。',
  },
  {
    sku: 'tea',
    shop: '半亩茶书店',
    title: '买书满一百元，送当季新茶一两',
    points: 200,
    scene: 'farm',
    terms: '新茶每天限二十份，送完为止。旧书区的书也算。',
  },
  {
    sku: 'noodles',
    id: '31',
    invalidReason: '已使用',
    shop: '渡口面馆',
    title: '葱油拌面半价',
    points: 150,
    scene: 'market',
    terms: '堂食适用，加蛋另计。',
  },
  {
    sku: 'museum',
    id: '27',
    invalidReason: '已过期',
    shop: '市博物馆',
    title: '特展门票一张',
    points: 800,
    scene: 'court',
    terms: '特展已经闭幕，下一场在春天。',
  },
];

const site = { name: 'Vornix 优惠', color: '#c2410c' };
/**
 * Adds the app script to the page, so that it reports its title to the app on load.
 */
const renderCouponSitePage = (title: string, body: string) =>
  renderPage(site, title, `${body}${callAppScript}`);

const renderCouponImage = ({ scene, sku }: Coupon, version: string) =>
  `<img alt="" src="{sandbox}/media/${scene}/coupon-${sku}.webp?v=${version}">`;

/**
 * The caller decides where an entry leads, to the coupon or to the offer. A coupon that is no
 * longer valid shows its reason in place of the points.
 */
const renderCouponList = (shown: Coupon[], getUrl: (one: Coupon) => string) =>
  `<ul>${shown
    .map(
      (one) =>
        `<li><a href="${getUrl(one)}">${renderCouponImage(one, 'w320r4_3')}<span><b>${escapeHtml(one.title)}</b>${escapeHtml(one.shop)} · ${one.invalidReason ?? `${one.points} 积分`}</span></a></li>`,
    )
    .join('')}</ul>`;

function renderMemberCoupons(availability: string | null): string {
  // Only the exact value "unavailable" selects the expired view. A missing or different value
  // shows the valid coupons.
  const isOver = availability === 'unavailable';
  // Drops entries that the member doesn't hold, then keeps those whose validity fits the view: 42
  // and 57 when available, 31 and 27 when not.
  const own = coupons.filter(({ id, invalidReason }) => id && Boolean(invalidReason) === isOver);
  // The link names the opposite view, so the two pages lead to each other.
  const [title, other, link] = isOver
    ? ['已失效的优惠券', '查看可用优惠券', 'available']
    : ['可用的优惠券', '查看已失效优惠券', 'unavailable'];
  return renderCouponSitePage(
    title,
    `<h1>${title}</h1>${renderCouponList(own, ({ id }) => `/coupon/${id}`)}<article><p><a href="/mycoupon?usedCoupon=${link}">${other}</a> · <a href="/skus">全部优惠</a></p></article>`,
  );
}

/**
 * extraHtml is inserted as markup, unlike the coupon's own texts, so callers must pass finished
 * HTML.
 */
const renderCouponDetails = (coupon: Coupon, extraHtml: string) =>
  renderCouponSitePage(
    coupon.title,
    `<article>${renderCouponImage(coupon, 'w1280r16_9')}<p class="by">${escapeHtml(coupon.shop)}</p><h1>${escapeHtml(coupon.title)}</h1>${extraHtml}<h2>使用条款</h2><p>${escapeHtml(coupon.terms)}</p></article>`,
  );

/** Renders a page of the coupon site. */
export function renderCouponPage(path: string, query: URLSearchParams): string {
  if (path === '/mycoupon') return renderMemberCoupons(query.get('usedCoupon'));
  // The path starts with a slash, so the first part is empty and skipped: /coupon/42 gives kind
  // "coupon" and name "42".
  const [, kind, name] = path.split('/');
  const own = kind === 'coupon' && coupons.find(({ id }) => id === name);
  // A used or expired coupon still has a page, but with the reason instead of a QR code. For a
  // valid one the code holds text such as vornix-coupon:42.
  if (own)
    return renderCouponDetails(
      own,
      own.invalidReason ? `<p>${own.invalidReason}</p>` : renderQrCode(`vornix-coupon:${own.id}`),
    );
  const offer = kind === 'sku' && coupons.find(({ sku }) => sku === name);
  if (offer) return renderCouponDetails(offer, `<p>用 ${offer.points} 积分兑换</p>`);
  // Paths that matched nothing above, such as /skus, end here. Coupons that are no longer valid
  // are left out, which leaves four offers.
  const offers = coupons.filter(({ invalidReason }) => !invalidReason);
  return renderCouponSitePage(
    '全部优惠',
    `<h1>全部优惠</h1>${renderCouponList(offers, ({ sku }) => `/sku/${sku}`)}`,
  );
}
