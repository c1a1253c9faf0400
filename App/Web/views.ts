export { BridgeWebView } from './bridge/BridgeWebView';
