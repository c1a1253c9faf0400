export { type CustomParams, customParamsOf } from './customParams';
export { InlineVideo } from './InlineVideo';
export { PlayBadge } from './PlayBadge';
export { VideoPlayer } from './VideoPlayer';
export { VideoActions } from './VideoRedux';
export { VideoSettingActions } from './VideoSettingRedux';
export { VideoSourceTypes } from './VideoSourceTypes';
export { VideoThumbnail } from './VideoThumbnail';
export * from './VideoTransforms';
