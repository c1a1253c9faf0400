import { Pressable, StyleSheet } from 'react-native';
import { ImageCountBadge, VideoIcon } from '@/Components/Pictures/Badges';
import { ListItemPressType } from '../vocabulary';
import { Card } from './Card';
import { CardPicture } from './CardPicture';
import { CardTitle } from './CardTitle';
import type { CardProps } from './cardProps';

type Props = CardProps & {
  imageUris?: readonly string[];
  video?: { duration?: number | null } | null;
};

/** Three small pictures in a row, the title below them. The last one carries the badge. */
export function ThreeImageCard({
  title,
  listIndex,
  imageUris = [],
  video,
  isPhotoStory,
  imageCount,
  onPressItem,
  ...footer
}: Props) {
  const { Image, Text, ThreeImage } = ListItemPressType;
  const pressImage = () => onPressItem?.(Image, ThreeImage);
  const badge = isPhotoStory ? <ImageCountBadge count={imageCount} /> : <VideoIcon video={video} />;
  return (
    <Card footer={footer} onPress={() => onPressItem?.(Text, ThreeImage)}>
      <Pressable accessible={false} onPress={pressImage} style={styles.row}>
        {imageUris.slice(0, 3).map((uri, at) => (
          <CardPicture key={uri} size="small" uri={uri} onPress={pressImage}>
            {at === 2 && badge}
          </CardPicture>
        ))}
      </Pressable>
      <CardTitle title={title} listIndex={listIndex} numberOfLines={2} style={styles.title} />
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  title: { marginHorizontal: 12, marginTop: 10 },
});
