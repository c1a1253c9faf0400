import { View } from 'react-native';
import { VideoBlock } from '@/Blocks';
import type { Video } from '@/News';
import { blockSpace } from './blockSpace';
import type { IssueReports } from './IssueTracking';

type Props = { video: Video; at: number; reports: IssueReports };

/** A film that plays in its place for as long as the issue is seen. */
export const IssueVideo = ({ video, at, reports }: Props) => (
  <View style={blockSpace}>
    <VideoBlock content={video} onPress={() => reports.video(video.videoId, at)} />
  </View>
);
