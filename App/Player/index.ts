export type { CustomParams } from './customParams';
export { InlineVideo } from './InlineVideo';
export { VideoPlayer, type VideoPlayerProps } from './VideoPlayer';
export { VideoActions } from './VideoRedux';
export { VideoSettingActions } from './VideoSettingRedux';
export { VideoSourceTypes } from './VideoSourceTypes';
export { LIVE, VideoThumbnail } from './VideoThumbnail';
export * from './VideoTransforms';
