/*
 * Renders an episode's video and ties playback to whether the screen is seen. `video` is a
 * separate prop that can't be null, whereas `episode.video` can, so the caller has to check it
 * first.
 */
import { View } from 'react-native';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import type { Video } from '@/News';
import { getVideoPlayerPropsFromVideoItem, VideoPlayer } from '@/Player';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import type { Episode } from './Episode';

/** The film of an episode; it starts by itself where the reader allows that. */
export function EpisodeFilm({ episode, video }: { episode: Episode; video: Video }) {
  // Goes to `isVideoCanPlay`, so the permission to play follows the visibility of the screen.
  const isSeen = useIsScreenSeen();
  const { articleId, title, mainCategoryId, videoChannelId } = episode;
  return (
    <View style={ApplicationStyles.block.container}>
      <VideoPlayer
        {...getVideoPlayerPropsFromVideoItem(video)}
        title={title}
        isVideoCanPlay={isSeen}
        isAutoPlayComponent
        customParams={{
          article_id: articleId,
          channel_id: mainCategoryId,
          video_channel_id: videoChannelId,
          video_id: video.videoId,
        }}
      />
    </View>
  );
}
