import { navigate } from '@/Navigation/actions';
import type { RouteParams } from '@/Navigation/RouteParams';

type CouponAccess = {
  /** Whether the app config enables coupons. */
  isEnabled: boolean;
  isMember: boolean;
};

/** Returns the action that opens a coupon link, or `undefined` if the link is unknown or coupons are disabled. */
export function parseCouponUrl(path: string, coupons: CouponAccess) {
  const page =
    coupons.isEnabled &&
    (pages.get(path) || parseCouponPath(path, coupons) || parseProductPath(path));
  return page ? navigate('CouponV2', { ...page, fromDeepLink: true }) : undefined;
}

type CouponPage = RouteParams['CouponV2'];

const availableCoupons: CouponPage = { couponPath: '/mycoupon', usedCoupon: 'available' };

const pages = new Map<string, CouponPage>([
  ['/home/skus', { couponPath: '/skus' }],
  ['/home/coupons', { couponPath: '/mycoupon' }],
  ['/home/coupons/unavailable', { couponPath: '/mycoupon', usedCoupon: 'unavailable' }],
  ['/home/coupons/available', availableCoupons],
]);

function parseCouponPath(path: string, { isMember }: CouponAccess) {
  // Only members have coupons of their own, so guests get the list of available coupons.
  if (path.startsWith('/coupons/') && !isMember) return availableCoupons;
  const couponId = /^\/coupons\/(\d+)$/.exec(path)?.[1];
  return couponId && { couponPath: '/coupon', couponId };
}

function parseProductPath(path: string) {
  const skuHash = /^\/skus\/([a-z]+)$/i.exec(path)?.[1];
  return skuHash && { couponPath: '/sku', skuHash };
}
