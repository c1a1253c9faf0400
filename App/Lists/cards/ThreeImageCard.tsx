/*
 * Stacks a row of thumbnails above a title of up to two lines. Taps on the images and on the rest
 * of the card reach the same `onPressItem` with the layout `ThreeImage`, but with `Image` or
 * `Text` as the target. Props that are not unpacked here go to the card's footer.
 */
import { StyleSheet } from 'react-native';
import { ListItemPressType } from '@/News';
import { Card } from './Card';
import { CardTitle } from './CardTitle';
import type { CardProps } from './cardProps';
import type { ImageBadgeProps } from './ImageBadge';
import { ThreeImages } from './ThreeImages';

type Props = CardProps & Pick<ImageBadgeProps, 'video'> & { imageUris: readonly string[] };

/** A card with three small images in a row and the title below. */
export function ThreeImageCard({
  title,
  listIndex,
  imageUris,
  video,
  isPhotoStory,
  imageCount,
  onPressItem,
  ...footer
}: Props) {
  const { Image, Text, ThreeImage } = ListItemPressType;
  return (
    <Card footer={footer} onPress={() => onPressItem?.(Text, ThreeImage)}>
      <ThreeImages
        uris={imageUris}
        badge={{ isPhotoStory, imageCount, video }}
        onPress={() => onPressItem?.(Image, ThreeImage)}
      />
      <CardTitle title={title} listIndex={listIndex} numberOfLines={2} style={styles.title} />
    </Card>
  );
}

const styles = StyleSheet.create({ title: { marginHorizontal: 12, marginTop: 10 } });
