export { BridgeWebView as ChannelWebPage } from '@/Web/views';
