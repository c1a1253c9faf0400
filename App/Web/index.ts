export { getUrlWithProtocol, withCommonParams } from './UrlHelpers';
