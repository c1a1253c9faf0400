export { BridgeWebView } from './BridgeWebView';
export { scannedCodeSlot } from './scannedCodeSlot';
