/*
 * Puts an inline video into the wide item layout and reports taps on the text and on the video
 * through the same callback. The title goes to both WideListItem and InlineVideo.
 */
import { ListItemPressType } from '@/News';
import { InlineVideo, PlayBadge } from '@/Player';
import type { ItemProps } from './itemProps';
import { WideListItem } from './WideListItem';

/**
 * The badge props are dropped because a play badge is drawn instead, and video takes the type that
 * InlineVideo expects.
 */
type Props = Omit<ItemProps, 'isPhotoStory' | 'imageCount' | 'video'> &
  Pick<Parameters<typeof InlineVideo>[0], 'video' | 'imageUri' | 'canPlay' | 'customParams'>;

/** A list item with the title above a video that plays inside the list. */
export function VideoBigImageListItem({
  video,
  imageUri,
  canPlay,
  customParams,
  onPressItem,
  ...item
}: Props) {
  // Passing 0 for titleLines below lifts the limit, so long titles are shown in full here.
  const { Text, VideoBigImage } = ListItemPressType;
  return (
    <WideListItem {...item} titleLines={0} onPress={() => onPressItem?.(Text, VideoBigImage)}>
      <InlineVideo
        title={item.title}
        video={video}
        imageUri={imageUri}
        canPlay={canPlay}
        customParams={customParams}
        isPlain
        onPress={() => onPressItem?.(ListItemPressType.Image, VideoBigImage)}
      >
        <PlayBadge />
      </InlineVideo>
    </WideListItem>
  );
}
