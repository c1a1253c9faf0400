/*
 * Fills the wide item layout with a row of images. The badge values are taken out of the props and
 * handed to ThreeImages as one object; the remaining props go to WideListItem, which draws the
 * title and footer.
 */
import { ListItemPressType } from '@/News';
import { ThreeImages } from '../cards/ThreeImages';
import type { ItemProps } from './itemProps';
import { WideListItem } from './WideListItem';

/** A list item with the title above three small images. */
export function ThreeImageListItem({
  imageUris,
  isPhotoStory,
  imageCount,
  video,
  onPressItem,
  ...item
}: ItemProps & { imageUris: readonly string[] }) {
  const { Image, Text, ThreeImage } = ListItemPressType;
  return (
    <WideListItem {...item} onPress={() => onPressItem?.(Text, ThreeImage)}>
      <ThreeImages
        uris={imageUris}
        badge={{ isPhotoStory, imageCount, video }}
        onPress={() => onPressItem?.(Image, ThreeImage)}
      />
    </WideListItem>
  );
}
