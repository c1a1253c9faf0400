export { BridgeWebView } from './bridge/BridgeWebView';
export { useHideHeaderIfTrusted } from './useHideHeaderIfTrusted';
