export { InlineVideo } from './InlineVideo';
export { VideoPlayer } from './VideoPlayer';
export { VideoSourceTypes } from './VideoSourceTypes';
