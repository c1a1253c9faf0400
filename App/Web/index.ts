export { decoded } from './linkRoutes';
export { getUrlWithProtocol, withCommonParams } from './UrlHelpers';
