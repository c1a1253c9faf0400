import type { Article, Video } from '@/News';
import type { VideoRenderObject } from '@/Player';

/** A video in a list, or an article with one. */
export type VideoItem = Partial<VideoRenderObject> &
  Partial<Pick<Article, 'mainCategory' | 'isSponsored' | 'isFeatured' | 'mainImage'>> & {
    video?: Video | null;
    channelId?: string;
    videoChannelId?: string;
    /** It fills a page of a photo story: only the film is shown. */
    inPhotoStory?: boolean;
  };

/** What plays. */
export function getVideo({ video, ...item }: VideoItem): Video {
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
