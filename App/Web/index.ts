export { scannedCodeSlot } from './bridge/scannedCodeSlot';
export { generateHtml } from './generateHtml';
export { createHtmlPage } from './htmlPage';

export { openInAppBrowser } from './openInAppBrowser';
export { setQueryParams, withCommonParams } from './urlParams';
export { useReloadOnReconnect } from './useReloadOnReconnect';
