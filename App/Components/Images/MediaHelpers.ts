import { type MediaSize, MediaSizes } from '@/Themes/MediaSizes';
import { Metrics } from '@/Themes/Metrics';
import { getMediaAttr } from './CdnImageVersions';

/** An image in the app's own format. It has a `cdnUrl` that supports any size, or one URL per size (`path_…`). */
export type Media = {
  cdnUrl?: string | null;
  media_id?: string;
  enable?: string;
  width?: number;
  height?: number;
  caption?: string;
} & { [Size in MediaSize as `path_${Size}`]?: string | null };

/** An image as the newsfeed API returns it. */
type NewsfeedMedia = {
  mediaId?: number | string | null;
  originalWidth?: number;
  originalHeight?: number;
  caption?: string | null;
  cdnUrl?: string | null;
};

const getMediaUri = (media: Media | null | undefined, size: MediaSize) =>
  media?.[`path_${size}`] || media?.path_medium || undefined;

/** Returns the image's CDN URL. `version` selects a size and aspect ratio, for example "w640r16_9". */
export function getMediaImageUrl(media: Media | null | undefined, version?: string) {
  const url = media?.cdnUrl?.split('?', 1)[0];
  if (!url) return undefined;
  return version ? (getMediaAttr(url, version).src ?? undefined) : url;
}

/** Image sizes for each place in the app: first for the CDN, then for images without a `cdnUrl`. */
const sizesByPlace = {
  large: [MediaSizes.W640, MediaSizes.MEDIUM],
  small: [MediaSizes.W320, MediaSizes.XSMALL],
  gallery: [MediaSizes.W800, MediaSizes.LARGE],
} as const;

/** Returns the URL of an image in the right size for its place: `getSizedImageUrl(article.mainImage, 'large')`. */
export function getSizedImageUrl(
  media: Media | null | undefined,
  place: keyof typeof sizesByPlace,
) {
  const [version, size] = sizesByPlace[place];
  return getMediaImageUrl(media, version) ?? getMediaUri(media, size);
}

export const getFullScreenWidthDimensions = (width = 0, height = 0) => ({
  width: Metrics.screenWidth,
  height:
    width > 0 && height > 0 ? (Metrics.screenWidth / width) * height : Metrics.ratioHeight16To9,
});

/** Converts an image of the newsfeed API to the app's format. */
export function convertNewsfeedMediaResp(media: NewsfeedMedia & Media): Media {
  // Images without a `mediaId` are already in the app's format, except for their size.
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
