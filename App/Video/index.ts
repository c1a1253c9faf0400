export { VideoPlayer } from './VideoPlayer';
export { VideoSourceTypes } from './VideoSourceTypes';
