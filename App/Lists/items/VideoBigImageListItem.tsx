import { Image, StyleSheet, View } from 'react-native';
import { ListItemPressType } from '@/News';
import { InlineVideo } from '@/Player';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import type { ItemProps } from './itemProps';
import { WideListItem } from './WideListItem';

type Props = Omit<ItemProps, 'isPhotoStory' | 'imageCount' | 'video'> &
  Pick<Parameters<typeof InlineVideo>[0], 'video' | 'imageUri' | 'isVideoCanPlay' | 'customParams'>;

/** The title above a video that plays in its place. */
export function VideoBigImageListItem({
  video,
  imageUri,
  isVideoCanPlay,
  customParams,
  onPressItem,
  ...item
}: Props) {
  const { Text, VideoBigImage } = ListItemPressType;
  return (
    <WideListItem {...item} titleLines={0} onPress={() => onPressItem?.(Text, VideoBigImage)}>
      <InlineVideo
        title={item.title}
        video={video}
        imageUri={imageUri}
        isVideoCanPlay={isVideoCanPlay}
        customParams={customParams}
        isPlain
        onPress={() => onPressItem?.(ListItemPressType.Image, VideoBigImage)}
      >
        <View style={styles.play}>
          <Image source={Images.btnPlayRect} style={styles.playIcon} />
        </View>
      </InlineVideo>
    </WideListItem>
  );
}

const styles = StyleSheet.create({
  play: {
    position: 'absolute',
    left: 8,
    bottom: 8,
    width: 72,
    height: 48,
    alignItems: 'center',
    borderRadius: 2,
    backgroundColor: Colors.bgBlue,
  },
  playIcon: { width: 48, height: 48 },
});
