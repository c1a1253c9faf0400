import type { ReactNode } from 'react';
import type { Sound } from './audioFocus';
import type { CustomParams } from './customParams';

export type VideoPlayerProps = {
  /** Where the video is hosted, one of `VideoSourceTypes`. */
  type?: string;
  videoId?: string | null;
  /** For screen readers. */
  title?: string;
  thumbnailUrl?: string | null;
  /** In seconds, or `LIVE`. Without a duration, the ad server treats the video as a live stream. */
  duration?: number | null;
  width?: number;
  height?: number;
  /** The page of the video is focused. */
  canPlay?: boolean;
  /** If false, the player is mounted immediately, and the parent shows the thumbnail. */
  showThumbnail?: boolean;
  /** Shows the duration on YouTube videos. */
  showDuration?: boolean;
  /** The video starts automatically, if the user's settings allow it. */
  isAutoPlayComponent?: boolean;
  /**
   * `visible`: the video starts as soon as it is visible. `none`: it doesn't start yet. `pageOpen`: it starts when the
   * page opens, otherwise the play icon of a video at the top would flash. When the user returns to the page,
   * `pageOpen` is the same as `visible`.
   */
  autoplayTrigger?: 'visible' | 'pageOpen' | 'none';
  customParams?: CustomParams;
  renderThumbnail?: () => ReactNode;
  onPressThumbnail?: () => void;
  onVideoStopped?: () => void;
  onFullScreen?: (isFullScreen: boolean) => void;
};

/** Props of the players for the different sources. They play as soon as they are mounted. */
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
