/*
 * Builds a card around an `InlineVideo`, which gets a play button and a badge as its children, and
 * puts the title below. A press that the video reports goes to `onPressItem` with the target
 * `Image`, a press on the card with `Text`; both name the layout `VideoBigImage`. The remaining
 * props become the card's footer.
 */
import { Image, StyleSheet, View } from 'react-native';
import { VideoBadgeImage } from '@/Components/Images/Badges';
import { ListItemPressType } from '@/News';
import { InlineVideo } from '@/Player';
import { Images } from '@/Themes/Images';
import { useTheme } from '@/Themes/ThemeContext';
import { Card } from './Card';
import { CardTitle } from './CardTitle';
import type { CardProps } from './cardProps';

/**
 * The types of the video props come from `InlineVideo`, so a change there reaches this card as
 * well.
 */
type Props = Omit<CardProps, 'isPhotoStory' | 'imageCount'> &
  Pick<Parameters<typeof InlineVideo>[0], 'video' | 'imageUri' | 'canPlay' | 'customParams'>;

/** A card with a video that plays inside the list. */
export function VideoBigImageCard({
  title,
  listIndex,
  onPressItem,
  video,
  imageUri,
  canPlay,
  customParams,
  ...footer
}: Props) {
  // `Image` is not unpacked here, because that name already belongs to the component that draws
  // the play icon.
  const { Text, VideoBigImage } = ListItemPressType;
  const { theme } = useTheme();
  return (
    <Card footer={footer} onPress={() => onPressItem?.(Text, VideoBigImage)}>
      <InlineVideo
        title={title}
        video={video}
        imageUri={imageUri}
        canPlay={canPlay}
        customParams={customParams}
        onPress={() => onPressItem?.(ListItemPressType.Image, VideoBigImage)}
      >
        <View style={[styles.play, { backgroundColor: theme.colors.indicatorOnVideo }]}>
          <Image source={Images.vxBtnPlayRect} style={styles.playIcon} />
        </View>
        <VideoBadgeImage />
      </InlineVideo>
      <CardTitle title={title} listIndex={listIndex} style={styles.title} />
    </Card>
  );
}

const styles = StyleSheet.create({
  play: {
    position: 'absolute',
    left: 6,
    bottom: 6,
    width: 70,
    height: 36,
    alignItems: 'center',
    borderRadius: 2,
  },
  playIcon: { width: 36, height: 36 },
  title: { marginHorizontal: 12, marginTop: 10 },
});
