export { SelfHostedVideoPlayer as LazyVideoPlayer } from './SelfHostedVideoPlayer';

/** Does nothing on phones, where the player is part of the app's bundle. */
export const preloadVideoPlayer = async () => {};
