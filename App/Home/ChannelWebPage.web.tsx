import { later } from '@/Components/later';
import type * as phone from './ChannelWebPage';

export const { Later: ChannelWebPage } = later(
  async () => (await import('@/Web/views')).BridgeWebView,
);

({ ChannelWebPage }) satisfies typeof phone;
