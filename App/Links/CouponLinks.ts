import { navigate } from '@/Navigation/actions';
import type { RouteParams } from '@/Navigation/RouteParams';

type CouponAccess = {
  /** From the app config. */
  isEnabled: boolean;
  isMember: boolean;
};

/** Returns the action that opens a coupon link, or `undefined` if the link is unknown or coupons are disabled. */
export function parseCouponUrl(path: string, coupons: CouponAccess) {
  const page =
    coupons.isEnabled && (pages.get(path) || parseCoupon(path, coupons) || parseProduct(path));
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

function parseCoupon(path: string, { isMember }: CouponAccess) {
  // A single coupon belongs to a member.
  if (path.startsWith('/coupons/') && !isMember) return availableCoupons;
  const couponId = /^\/coupons\/(\d+)$/.exec(path)?.[1];
  return couponId && { couponPath: '/coupon', couponId };
}

function parseProduct(path: string) {
  const skuHash = /^\/skus\/([a-z]+)$/i.exec(path)?.[1];
  return skuHash && { couponPath: '/sku', skuHash };
}
