import { buildCouponUrl } from './buildCouponUrl';

test.each([
  [['/skus'], '/skus'],
  [['/coupon', '123'], '/coupon/123'],
  [['/sku', undefined, 'AbC'], '/sku/AbC'],
  [['/sku', '/../coupon//7?a#b'], '/coupon/7%3Fa%23b'],
  [[], '/'],
])('the path for %j is %s', (path, pathname) => {
  const home = 'https://me:secret@coupon.example:8443/home?lang=tc#top';
  expect(buildCouponUrl(home, path)).toBe(`https://coupon.example${pathname}`);
});
