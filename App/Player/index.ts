export { type CustomParams, customParamsOf } from './customParams';
export { InlineVideo } from './InlineVideo';
export { PlayBadge } from './PlayBadge';
export { VideoPlayer } from './VideoPlayer';
export { VideoActions } from './VideoRedux';
export { VideoSourceTypes } from './VideoSourceTypes';
export { VideoThumbnail } from './VideoThumbnail';
export * from './VideoTransforms';
