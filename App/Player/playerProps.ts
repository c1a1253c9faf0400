import type { ReactNode } from 'react';
import type { Sound } from './audioFocus';
import type { CustomParams } from './customParams';

export type VideoPlayerProps = {
  /** Where the video is hosted, one of `VideoSourceTypes`. */
  type?: string;
  videoId?: string | null;
  /** What a screen reader says. */
  title?: string;
  thumbnailUrl?: string | null;
  /** In seconds, or `LIVE`. Without one the ad's server is told of a live stream. */
  duration?: number | null;
  width?: number;
  height?: number;
  /** The reader sees the page of the video. */
  canPlay?: boolean;
  /** False: the player stands there at once, and its owner draws the still. */
  showThumbnail?: boolean;
  /** YouTube shows no length by itself. */
  showDuration?: boolean;
  /** It may start by itself, where the reader allows that. */
  isAutoPlayComponent?: boolean;
  /**
   * When it does so. On top of a page it doesn't wait to be seen when that opens, or its play button would flash
   * first; after a return every film waits until the reader is at it.
   */
  autoplayTrigger?: 'visible' | 'pageOpen' | 'none';
  customParams?: CustomParams;
  renderThumbnail?: () => ReactNode;
  onPressThumbnail?: () => void;
  onVideoStopped?: () => void;
  onFullScreen?: (isFullScreen: boolean) => void;
};

/** What one kind of player gets. It plays at once. */
export type PlayerProps = Omit<VideoPlayerProps, 'type' | 'renderThumbnail'> & {
  videoId: string;
  width: number;
  height: number;
  sound: Sound;
  /** The reader's choice of sound holds for the next film that starts by itself. */
  canAutoPlay: boolean;
  /** Else it waits where it is. */
  isSeen: boolean;
  onVideoStopped: () => void;
  onFullScreen: (isFullScreen: boolean) => void;
};
