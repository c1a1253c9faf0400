/*
 * Loads the player on demand in browsers.
 */
import { lazyComponent } from '@/Components/lazyComponent';
import type * as phone from './FilmPlayer';

export const { Component: FilmPlayer, load: preloadVideoPlayer } = lazyComponent(
  async () => (await import('./SelfHostedVideoPlayer')).SelfHostedVideoPlayer,
);

// Fails type checking when these exports drift from those of the phone module.
({ FilmPlayer, preloadVideoPlayer }) satisfies typeof phone;
