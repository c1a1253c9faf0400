import { ImageCountBadge, VideoIcon } from '@/Components/Images/Badges';

export type Marked = {
  /** A photo story: its pictures are counted on the card. */
  isPhotoStory?: boolean;
  imageCount?: number;
  video?: { duration?: number | null } | null;
};

/** Tells on a picture that more than a text waits behind it. */
export const PictureMark = ({ isPhotoStory, imageCount, video }: Marked) =>
  isPhotoStory ? <ImageCountBadge count={imageCount} /> : <VideoIcon video={video} />;
