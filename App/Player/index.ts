export { type CustomParams, customParamsOf } from './customParams';
export { InlineVideo } from './InlineVideo';
export type { VideoPlayerProps } from './playerProps';
export { VideoPlayer } from './VideoPlayer';
export { VideoActions } from './VideoRedux';
export { VideoSettingActions } from './VideoSettingRedux';
export { VideoSourceTypes } from './VideoSourceTypes';
export { LIVE, VideoThumbnail } from './VideoThumbnail';
export * from './VideoTransforms';
