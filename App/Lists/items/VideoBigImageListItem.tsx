import { InlineVideo } from '../cards/InlineVideo';
import { ListItemPressType } from '../vocabulary';
import type { ItemProps } from './itemProps';
import { WideListItem } from './WideListItem';

type Props = Omit<ItemProps, 'isPhotoStory' | 'imageCount' | 'video'> &
  Pick<Parameters<typeof InlineVideo>[0], 'video' | 'imageUri' | 'isVideoCanPlay'>;

/** The title above a video that plays in its place. */
export function VideoBigImageListItem({
  video,
  imageUri,
  isVideoCanPlay,
  onPressItem,
  ...item
}: Props) {
  const { Image, Text, VideoBigImage } = ListItemPressType;
  return (
    <WideListItem {...item} onPress={() => onPressItem?.(Text, VideoBigImage)}>
      <InlineVideo
        title={item.title}
        video={video}
        imageUri={imageUri}
        isVideoCanPlay={isVideoCanPlay}
        onPress={() => onPressItem?.(Image, VideoBigImage)}
      />
    </WideListItem>
  );
}
