import { StyleSheet } from 'react-native';
import { ListItemPressType } from '../vocabulary';
import { Card } from './Card';
import { CardTitle } from './CardTitle';
import type { CardProps } from './cardProps';
import { InlineVideo } from './InlineVideo';

type Props = Omit<CardProps, 'isPhotoStory' | 'imageCount'> &
  Pick<Parameters<typeof InlineVideo>[0], 'video' | 'imageUri' | 'isVideoCanPlay'>;

/** A video that plays in its place in the list. */
export function VideoBigImageCard({
  title,
  listIndex,
  onPressItem,
  video,
  imageUri,
  isVideoCanPlay,
  ...footer
}: Props) {
  const { Image, Text, VideoBigImage } = ListItemPressType;
  return (
    <Card footer={footer} onPress={() => onPressItem?.(Text, VideoBigImage)}>
      <InlineVideo
        title={title}
        video={video}
        imageUri={imageUri}
        isVideoCanPlay={isVideoCanPlay}
        onPress={() => onPressItem?.(Image, VideoBigImage)}
      />
      <CardTitle title={title} listIndex={listIndex} style={styles.title} />
    </Card>
  );
}

const styles = StyleSheet.create({ title: { marginHorizontal: 12, marginTop: 10 } });
