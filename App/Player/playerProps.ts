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
  /** In seconds, or `LIVE`. Without a duration, the ad server treats the video as a live stream. */
  duration?: number | null;
  width?: number;
  height?: number;
  /** Whether the screen or pager page with the video is focused. Otherwise, the video doesn't play. */
  canPlay?: boolean;
  /** If false, the player is mounted at once. Use it if the parent shows its own thumbnail. */
  showThumbnail?: boolean;
  /** Shows the duration on YouTube videos. */
  showDuration?: boolean;
  /** Whether the video starts automatically if the user's settings allow it. */
  isAutoPlayComponent?: boolean;
  /**
   * When a video with autoplay starts. `visible`: as soon as it is visible. `none`: not until this prop changes.
   * `pageOpen`: together with the screen, so that the play icon of a video at the top doesn't flash. When the user
   * returns to the screen, `pageOpen` is the same as `visible`.
   */
  autoplayTrigger?: 'visible' | 'pageOpen' | 'none';
  customParams?: CustomParams;
  renderThumbnail?: () => ReactNode;
  onPressThumbnail?: () => void;
  onVideoStopped?: () => void;
  onFullScreen?: (isFullScreen: boolean) => void;
};

/** Props of the YouTube player and the player for the publisher's own videos. Both start when they are mounted. */
export type PlayerProps = Omit<VideoPlayerProps, 'type' | 'renderThumbnail'> & {
  videoId: string;
  width: number;
  height: number;
  sound: Sound;
  /** If true, muting or unmuting the video also applies to the next one that starts automatically. */
  canAutoPlay: boolean;
  /** If false, the video is paused. */
  isVisible: boolean;
  onVideoStopped: () => void;
  onFullScreen: (isFullScreen: boolean) => void;
};
