export { BridgeWebView, scannedCodeSlot } from './bridge';
export { generateHtml } from './generateHtml';
export { withCommonParams, withParams } from './UrlHelpers';
