import { ImageCountBadge, VideoIcon } from '@/Components/Images/Badges';

export type ImageBadgeProps = {
  /** A photo story: its pictures are counted on the card. */
  isPhotoStory?: boolean;
  imageCount?: number;
  video?: { duration?: number | null } | null;
};

/** Tells on a picture that more than a text waits behind it. */
export const ImageBadge = ({ isPhotoStory, imageCount, video }: ImageBadgeProps) =>
  isPhotoStory ? <ImageCountBadge count={imageCount} /> : <VideoIcon video={video} />;
