export { scannedCodeSlot } from './bridge/scannedCodeSlot';
export { generateHtml } from './generateHtml';

export { openInAppBrowser } from './openInAppBrowser';
export { withCommonParams, withParams } from './UrlHelpers';
