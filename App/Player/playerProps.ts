import type { ReactNode } from 'react';
import type { Sound } from './audioFocus';
import type { CustomParams } from './customParams';

export type VideoPlayerProps = {
  /** Where the video is hosted, one of `VideoSourceTypes`. */
  type?: string;
  videoId?: string | null;
  /** The title of the video, for screen readers. */
  title?: string;
  thumbnailUrl?: string | null;
  /** In seconds. `LIVE` for a live stream. Without a duration, the ad server treats the video as a live stream. */
  duration?: number | null;
  width?: number;
  height?: number;
  /** Whether the screen or pager page with the video is focused. Otherwise, the video doesn't play. */
  canPlay?: boolean;
  /** Whether to show a thumbnail before the player. Set it to false if the parent shows its own thumbnail. */
  showThumbnail?: boolean;
  /** Shows the duration on YouTube videos. */
  showDuration?: boolean;
  /** Whether the video starts automatically if the user's settings allow it. */
  isAutoPlayComponent?: boolean;
  /**
   * When a video with autoplay starts.
   *
   * - `visible`: as soon as the video is visible.
   * - `pageOpen`: when the screen opens. Use it for a video at the top, whose play icon would flash otherwise.
   * - `none`: not until this prop changes.
   */
  autoplayTrigger?: 'visible' | 'pageOpen' | 'none';
  customParams?: CustomParams;
  renderThumbnail?: () => ReactNode;
  onPressThumbnail?: () => void;
  onVideoStopped?: () => void;
  onFullScreen?: (isFullScreen: boolean) => void;
};

/** Props of `YouTubePlayer` and `SelfHostedVideoPlayer`. Both players start the video when they are mounted. */
export type PlayerProps = Omit<VideoPlayerProps, 'type' | 'renderThumbnail'> & {
  videoId: string;
  width: number;
  height: number;
  sound: Sound;
  /** Whether the video may start automatically. If true, its mute button also applies to later autoplaying videos. */
  canAutoPlay: boolean;
  /** If false, the video is paused. */
  isVisible: boolean;
  onVideoStopped: () => void;
  onFullScreen: (isFullScreen: boolean) => void;
};
