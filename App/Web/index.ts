export { BridgeWebView, scannedCodeSlot } from './bridge';
export { generateHtml } from './generateHtml';
export { openInAppBrowser } from './openInAppBrowser';
export { withCommonParams } from './UrlHelpers';
