export { appInfo } from './appInfo';
export { generateHtml } from './generateHtml';
export { decoded } from './linkRoutes';
export { getUrlWithProtocol, withCommonParams } from './UrlHelpers';
