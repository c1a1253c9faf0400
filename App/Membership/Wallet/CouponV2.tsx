import { useScreen } from '@/Navigation/useNavigation';
import { useSelector } from '@/Store/hooks';
import { MemberWebViewScreen } from './BridgeWebViewScreen';
import { buildCouponUrl } from './buildCouponUrl';

/** All coupons, the member's coupons, or a single coupon. */
export function CouponV2() {
  const { params = {} } = useScreen<'CouponV2'>();
  const home = useSelector(({ app }) => app.appConfig.coupon?.home?.v2?.url);
  const { couponPath, couponId, skuHash, fromDeepLink, usedCoupon, hideHeader } = params;
  return (
    <MemberWebViewScreen
      url={home && buildCouponUrl(home, [couponPath, couponId, skuHash])}
      query={{ fromDeepLink: fromDeepLink || undefined, usedCoupon: usedCoupon || undefined }}
      hideHeader={hideHeader}
    />
  );
}
