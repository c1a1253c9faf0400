import type { Article, Video } from '@/News';
import type { VideoRenderObject } from '@/Player';

/** A video, or an article with a video. */
export type VideoItem = Partial<VideoRenderObject> &
  Partial<Pick<Article, 'mainCategory' | 'isSponsored' | 'isFeatured' | 'mainImage'>> & {
    video?: Video | null;
    channelId?: string;
    videoChannelId?: string;
    /** Whether the item belongs to a photo story. The video then has no title and no info row. */
    inPhotoStory?: boolean;
  };

/** Returns the article's video, or the item itself if it is a video. */
export function getVideoFromItem({ video, ...item }: VideoItem): Video {
  const { type, videoId, playerId, duration, thumbnail, thumbnails } = video ?? item;
  return {
    type: type ?? '',
    videoId: videoId ?? '',
    playerId: playerId ?? null,
    duration: duration ?? 0,
    thumbnail: thumbnail ?? null,
    thumbnails: thumbnails ?? null,
  };
}
