export { parseCouponUrl } from './CouponLinks';
export { handleDeeplinkProtocol, isBranchUrl, isInDomainList, isInternalLink } from './domains';
export {
  addRouteToLink,
  buildDeeplink,
  type RoutedLink,
} from './getRouteFromLink';
export { getUrlWithProtocol } from './getUrlWithProtocol';
export { type ChannelParams, DO_NOTHING_ROUTE, type LinkRoute } from './linkRoutes';
export { hasLeftLinkedScreen, isLinkAlreadyOpen } from './openedLink';
export {
  filterFacebookAppLink,
  isAppProtocol,
  isHttpProtocol,
  isPhoneOrMailLink,
  type Link,
  parseLink,
  safeDecodeURIComponent,
} from './parseLink';
export { redactSecrets } from './redactSecrets';
