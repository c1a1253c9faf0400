export { getUrlWithProtocol, isInternalLink, withCommonParams } from './UrlHelpers';
