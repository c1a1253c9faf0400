export { BridgeWebView } from './bridge/BridgeWebView';
export { useHiddenHeader } from './useHiddenHeader';
