export { scannedCodeSlot } from './bridge/scannedCodeSlot';
export { generateHtml } from './generateHtml';
export { madePage } from './madePage';

export { openInAppBrowser } from './openInAppBrowser';
export { withCommonParams, withParams } from './UrlHelpers';
export { usePageLoads } from './usePageLoads';
