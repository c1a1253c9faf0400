import { type MediaSize, MediaSizes } from '@/Themes/MediaSizes';
import { Metrics } from '@/Themes/Metrics';
import { getMediaAttr } from './CdnImageVersions';

/** A picture as the app's own backends describe it: ready in some sizes, or in any from `cdnUrl`. */
export type Media = {
  cdnUrl?: string | null;
  media_id?: string;
  enable?: string;
  width?: number;
  height?: number;
  caption?: string;
} & { [Size in MediaSize as `path_${Size}`]?: string | null };

/** A picture as the newsfeed describes it. */
type NewsfeedMedia = {
  mediaId?: number | string | null;
  originalWidth?: number;
  originalHeight?: number;
  caption?: string | null;
  cdnUrl?: string | null;
};

const getMediaUri = (media: Media | null | undefined, size: MediaSize) =>
  media?.[`path_${size}`] || media?.path_medium || undefined;

/** The address on the content delivery network, of that version when one is given. */
export function getMediaImageUrl(media: Media | null | undefined, version?: string) {
  const address = media?.cdnUrl?.split('?', 1)[0];
  if (!address) return undefined;
  return version ? (getMediaAttr(address, version).src ?? undefined) : address;
}

/** By where a picture is drawn: its version, and the size that stands in for a missing one. */
const fitting = {
  large: [MediaSizes.W640, MediaSizes.MEDIUM],
  small: [MediaSizes.W320, MediaSizes.XSMALL],
  gallery: [MediaSizes.W800, MediaSizes.LARGE],
} as const;

/** The address to draw: `getSizedImageUrl(article.mainImage, 'large')` across the screen. */
export function getSizedImageUrl(media: Media | null | undefined, place: keyof typeof fitting) {
  const [version, size] = fitting[place];
  return getMediaImageUrl(media, version) ?? getMediaUri(media, size);
}

export const getFullScreenWidthDimensions = (width = 0, height = 0) => ({
  width: Metrics.screenWidth,
  height:
    width > 0 && height > 0 ? (Metrics.screenWidth / width) * height : Metrics.ratioHeight16To9,
});

/** Brings the newsfeed's form into the app's own; what has that form already stays as it is. */
export function convertNewsfeedMediaResp(media: NewsfeedMedia & Media): Media {
  if (!media.mediaId) {
    const { originalWidth, originalHeight, width = originalWidth, height = originalHeight } = media;
    return { ...media, width, height };
  }
  return {
    media_id: String(media.mediaId),
    enable: '1',
    width: media.originalWidth,
    height: media.originalHeight,
    caption: media.caption ?? '',
    cdnUrl: media.cdnUrl,
  };
}
