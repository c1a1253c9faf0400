/*
 * Puts a large image into a `WideListItem` and reports taps on it as `Image` and taps on the rest
 * as `Text`. A given `badge` replaces the default one. Only null or undefined bring the default
 * back; `false` leaves the image without a badge.
 */
import type { ReactNode } from 'react';
import { CardThumbnail } from '@/Components/Images/CardThumbnail';
import { ListItemPressType } from '@/News';
import { ImageBadge } from '../cards/ImageBadge';
import type { ItemProps } from './itemProps';
import { WideListItem } from './WideListItem';

/** A list item with the title above a full-width image. */
export function BigImageListItem({
  imageUri,
  badge,
  isPhotoStory,
  imageCount,
  video,
  onPressItem,
  ...item
}: ItemProps & { imageUri?: string; badge?: ReactNode }) {
  const { Image, Text, BigImage } = ListItemPressType;
  return (
    <WideListItem {...item} onPress={() => onPressItem?.(Text, BigImage)}>
      <CardThumbnail size="large" uri={imageUri} onPress={() => onPressItem?.(Image, BigImage)}>
        {badge ?? <ImageBadge isPhotoStory={isPhotoStory} imageCount={imageCount} video={video} />}
      </CardThumbnail>
    </WideListItem>
  );
}
