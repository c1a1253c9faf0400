import { View } from 'react-native';
import { useIsPageFocused } from '@/Navigation/useIsPageFocused';
import type { Video } from '@/News';
import { getVideoPlayerPropsFromVideoItem, VideoPlayer } from '@/Player';
import { blockSpace } from './blockSpace';
import type { IssueDetail } from './Issue';
import type { IssueReports } from './IssueTracking';

type Props = { video: Video; at: number; issue: IssueDetail; reports: IssueReports };

/** A film that plays in its place for as long as the issue is seen. */
export function IssueVideo({ video, at, issue, reports }: Props) {
  const { videoId } = video;
  return (
    <View style={blockSpace}>
      <VideoPlayer
        {...getVideoPlayerPropsFromVideoItem(video)}
        canPlay={useIsPageFocused()}
        customParams={{ issue_id: issue.issueId, video_id: videoId }}
        onPressThumbnail={() => reports.video(videoId, at)}
      />
    </View>
  );
}
