/*
 * Provides `ChannelWebPage` through a dynamic import, which keeps `@/Web/views` out of the initial
 * load of this module.
 */
import { lazyComponent } from '@/Components/lazyComponent';
import type * as phone from './ChannelWebPage';

export const { Component: ChannelWebPage } = lazyComponent(
  async () => (await import('@/Web/views')).BridgeWebView,
);

// Fails type checking if the exports differ from those of the phone module.
({ ChannelWebPage }) satisfies typeof phone;
