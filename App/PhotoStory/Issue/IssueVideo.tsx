/*
 * Plays a video block inside the shared block margins. Focus decides whether the player may play,
 * and the issue and video IDs travel along as custom parameters.
 */
import { View } from 'react-native';
import { useIsPageFocused } from '@/Navigation/useIsPageFocused';
import type { Video } from '@/News';
import { getVideoPlayerPropsFromVideoItem, VideoPlayer } from '@/Player';
import { blockMargins } from './blockMargins';
import type { IssueDetail } from './Issue';
import type { IssueTracking } from './IssueTracking';

/**
 * blockIndex counts the blocks of the issue and is sent as the item position when the thumbnail is
 * tapped.
 */
type Props = { video: Video; blockIndex: number; issue: IssueDetail; tracking: IssueTracking };

/** A video in an issue. It plays only while the issue is focused. */
export function IssueVideo({ video, blockIndex, issue, tracking }: Props) {
  const { videoId } = video;
  return (
    <View style={blockMargins}>
      <VideoPlayer
        {...getVideoPlayerPropsFromVideoItem(video)}
        canPlay={useIsPageFocused()}
        customParams={{ issue_id: issue.issueId, video_id: videoId }}
        onPressThumbnail={() => tracking.trackVideoTap(videoId, blockIndex)}
      />
    </View>
  );
}
