export { SelfHostedVideoPlayer as FilmPlayer } from './SelfHostedVideoPlayer';

/** Phones have it with the app. */
export const preloadVideoPlayer = async () => {};
