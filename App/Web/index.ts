export { appInfo } from './appInfo';
export { generateHtml } from './generateHtml';
export { getUrlWithProtocol, withCommonParams } from './UrlHelpers';
