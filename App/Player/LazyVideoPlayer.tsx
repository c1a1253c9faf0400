export { SelfHostedVideoPlayer as LazyVideoPlayer } from './SelfHostedVideoPlayer';

/** Only browsers load the player separately. */
export const preloadVideoPlayer = async () => {};
