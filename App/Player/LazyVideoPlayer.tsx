export { SelfHostedVideoPlayer as LazyVideoPlayer } from './SelfHostedVideoPlayer';

/** Phones have it with the app. */
export const preloadVideoPlayer = async () => {};
