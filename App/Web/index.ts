export { BridgeWebView, scannedCodeSlot } from './bridge';
export { generateHtml } from './generateHtml';

export { openInAppBrowser } from './openInAppBrowser';
export { withCommonParams, withParams } from './UrlHelpers';
