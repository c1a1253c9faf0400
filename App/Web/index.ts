export { appInfo } from './appInfo';
export { BridgeWebView, scannedCodeSlot } from './bridge';
export { generateHtml } from './generateHtml';
export { getUrlWithProtocol, withCommonParams } from './UrlHelpers';
