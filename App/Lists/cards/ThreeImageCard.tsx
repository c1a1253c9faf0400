import { StyleSheet } from 'react-native';
import { ListItemPressType } from '@/News';
import { Card } from './Card';
import { CardTitle } from './CardTitle';
import type { CardProps } from './cardProps';
import type { Marked } from './PictureMark';
import { ThreePictures } from './ThreePictures';

type Props = CardProps & Pick<Marked, 'video'> & { imageUris: readonly string[] };

/** Three small pictures in a row, the title below them. */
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
      <ThreePictures
        uris={imageUris}
        marked={{ isPhotoStory, imageCount, video }}
        onPress={() => onPressItem?.(Image, ThreeImage)}
      />
      <CardTitle title={title} listIndex={listIndex} numberOfLines={2} style={styles.title} />
    </Card>
  );
}

const styles = StyleSheet.create({ title: { marginHorizontal: 12, marginTop: 10 } });
