export { isRepeatingDeepLink, parseDeepLink } from './DeepLinkDispatcher';
export { isBranchUrl, isInDomainList } from './domains';
export { type ChannelParams, decoded, type HomeRoute, isHomeRoute } from './linkRoutes';
export { isAppProtocol, isHttpProtocol, parseLink } from './parseLink';
