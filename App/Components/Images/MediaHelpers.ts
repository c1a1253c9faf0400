import { type MediaSize, MediaSizes } from '@/Themes/MediaSizes';
import { Metrics } from '@/Themes/Metrics';
import { getMediaAttr } from './CdnImageVersions';

/** An image in the app's own format. It has URLs for fixed sizes (`path_…`), or a `cdnUrl` for any size. */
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

/** For each place in the app: the version to request from the CDN, and the fixed size if there is no `cdnUrl`. */
const sizesByPlace = {
  large: [MediaSizes.W640, MediaSizes.MEDIUM],
  small: [MediaSizes.W320, MediaSizes.XSMALL],
  gallery: [MediaSizes.W800, MediaSizes.LARGE],
} as const;

/**
 * Returns the URL of an image in the right size for the place where the app shows it:
 * `getSizedImageUrl(article.mainImage, 'large')` for an image as wide as the screen.
 */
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

/** Converts an image of the newsfeed API to the app's own format. Without a `mediaId`, it already has that format. */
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
