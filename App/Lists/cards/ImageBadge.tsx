import { ImageCountBadge, VideoIcon } from '@/Components/Images/Badges';

export type ImageBadgeProps = {
  /** Whether the article is a photo story. Its badge shows the number of images. */
  isPhotoStory?: boolean;
  imageCount?: number;
  video?: { duration?: number | null } | null;
};

/** Badge on an article's image that shows that the article contains a photo story or a video. */
export const ImageBadge = ({ isPhotoStory, imageCount, video }: ImageBadgeProps) =>
  isPhotoStory ? <ImageCountBadge count={imageCount} /> : <VideoIcon video={video} />;
