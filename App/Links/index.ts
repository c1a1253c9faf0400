export { parseCouponUrl } from './CouponLinks';
export { handleDeeplinkProtocol, isBranchUrl, isInDomainList, isInternalLink } from './domains';
export { hasGoneOn, isFollowed } from './followedLink';
export { getUrlWithProtocol } from './getUrlWithProtocol';
export { type ChannelParams, DO_NOTHING_ROUTE, type LinkRoute } from './linkRoutes';
export {
  decoded,
  filterFacebookAppLink,
  isAppProtocol,
  isContact,
  isHttpProtocol,
  type Link,
  parseLink,
} from './parseLink';
export {
  buildDeeplink,
  type RoutedLink,
  routed,
} from './routeOfLink';
export { withoutSecrets } from './withoutSecrets';
