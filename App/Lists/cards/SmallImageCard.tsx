/*
 * Lays out a list card with a small thumbnail next to a title of up to three lines. A tap on the
 * thumbnail and a tap on the rest of the card both end in `onPressItem`, which tells them apart by
 * the target, `Image` or `Text`. Props that the function does not unpack are gathered in `footer`
 * and handed to `Card`.
 */
import { StyleSheet, View } from 'react-native';
import { CardThumbnail } from '@/Components/Images/CardThumbnail';
import { ListItemPressType } from '@/News';
import { Metrics } from '@/Themes/Metrics';
import { Card } from './Card';
import { CardTitle } from './CardTitle';
import type { CardProps } from './cardProps';
import { ImageBadge, type ImageBadgeProps } from './ImageBadge';

type Props = CardProps &
  Pick<ImageBadgeProps, 'video'> & { imageUri?: string; isImageRight: boolean };

/** A card with a small image and the title beside it. */
export function SmallImageCard({
  title,
  listIndex,
  imageUri,
  isImageRight,
  video,
  isPhotoStory,
  imageCount,
  onPressItem,
  ...footer
}: Props) {
  const { Image, Text, NormalImage } = ListItemPressType;
  return (
    <Card footer={footer} onPress={() => onPressItem?.(Text, NormalImage)}>
      <View style={[styles.row, isImageRight && styles.reversed]}>
        <CardThumbnail
          size="small"
          uri={imageUri}
          onPress={() => onPressItem?.(Image, NormalImage)}
        >
          <ImageBadge isPhotoStory={isPhotoStory} imageCount={imageCount} video={video} />
        </CardThumbnail>
        <View style={styles.title}>
          <CardTitle title={title} listIndex={listIndex} numberOfLines={3} />
        </View>
      </View>
    </Card>
  );
}

const { smallImageHeight, smallImageWidth } = Metrics.listItem;

/**
 * The title gets the width that the image leaves free. The 24 in its width are its own two
 * horizontal margins of 12, so change both together.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', height: smallImageHeight },
  reversed: { flexDirection: 'row-reverse' },
  title: {
    width: Metrics.screenWidth - 24 - smallImageWidth,
    height: smallImageHeight,
    marginHorizontal: 12,
    justifyContent: 'center',
  },
});
