import { navigate } from '@/Navigation/actions';
import type { RouteParams } from '@/Navigation/RouteParams';

type CouponAccess = {
  /** The publisher has switched the coupons on. */
  isEnabled: boolean;
  isMember: boolean;
};

/** The coupon page of a link's path, while there are coupons. */
export function parseCouponUrl(path: string, coupons: CouponAccess) {
  const page = coupons.isEnabled && (pages.get(path) || ofCoupon(path, coupons) || ofProduct(path));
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

function ofCoupon(path: string, { isMember }: CouponAccess) {
  // A single coupon is a member's own.
  if (path.startsWith('/coupons/') && !isMember) return availableCoupons;
  const couponId = /^\/coupons\/(\d+)$/.exec(path)?.[1];
  return couponId && { couponPath: '/coupon', couponId };
}

function ofProduct(path: string) {
  const skuHash = /^\/skus\/([a-z]+)$/i.exec(path)?.[1];
  return skuHash && { couponPath: '/sku', skuHash };
}
