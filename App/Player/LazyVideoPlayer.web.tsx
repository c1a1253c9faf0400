/*
 * Defers loading the player in browsers until it is rendered or preloaded.
 */
import { lazyComponent } from '@/Components/lazyComponent';
import type * as phone from './LazyVideoPlayer';

export const { Component: LazyVideoPlayer, load: preloadVideoPlayer } = lazyComponent(
  async () => (await import('./SelfHostedVideoPlayer')).SelfHostedVideoPlayer,
);

// The phone module sets the types these exports must satisfy.
({ LazyVideoPlayer, preloadVideoPlayer }) satisfies typeof phone;
