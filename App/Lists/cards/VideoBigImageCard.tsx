import { useEffect, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { secondToDuration } from '@/I18n/DateUtils';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { VideoPlayer } from '@/Video';
import { ListItemPressType } from '../vocabulary';
import { Card } from './Card';
import { CardPicture } from './CardPicture';
import { CardTitle } from './CardTitle';
import type { CardProps } from './cardProps';

type Props = Omit<CardProps, 'isPhotoStory' | 'imageCount'> & {
  imageUri?: string;
  video: { type: string; videoId: string; duration: number };
  /** The card is on screen, and its screen is the one that the reader sees. */
  isVideoCanPlay: boolean;
  onFullScreen?: (isFullScreen: boolean) => void;
};

/** A video that plays in its place in the list, from a tap on its picture until it is out of sight. */
export function VideoBigImageCard({
  title,
  listIndex,
  imageUri,
  video,
  isVideoCanPlay,
  onPressItem,
  onFullScreen,
  ...footer
}: Props) {
  const { Image: ImageTap, Text: TextTap, VideoBigImage } = ListItemPressType;
  const [isPlaying, setPlaying] = useState(false);
  const [isFullScreen, setFullScreen] = useState(false);
  const mustStop = !isVideoCanPlay && !isFullScreen;
  useEffect(() => {
    if (mustStop) setPlaying(false);
  }, [mustStop]);

  return (
    <Card footer={footer} onPress={() => onPressItem?.(TextTap, VideoBigImage)}>
      {isPlaying && !mustStop ? (
        <VideoPlayer
          {...video}
          title={title}
          onVideoStopped={() => setPlaying(false)}
          onFullScreen={(isNow) => {
            setFullScreen(isNow);
            onFullScreen?.(isNow);
          }}
        />
      ) : (
        <CardPicture
          size="large"
          uri={imageUri}
          onPress={() => {
            onPressItem?.(ImageTap, VideoBigImage);
            setPlaying(true);
          }}
        >
          <View style={styles.play}>
            <Image source={Images.vxBtnPlayRect} style={styles.playIcon} />
          </View>
          <View style={styles.kind}>
            <Image source={Images.vxBtnPlayRectSmall} style={styles.kindIcon} />
          </View>
          {video.duration > 0 && (
            <View style={styles.duration}>
              <Text allowFontScaling={false} style={styles.durationText}>
                {secondToDuration(video.duration)}
              </Text>
            </View>
          )}
        </CardPicture>
      )}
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
    backgroundColor: Colors.vx_btnPlayRect_back,
  },
  playIcon: { width: 36, height: 36 },
  kind: {
    position: 'absolute',
    top: 6,
    right: 6,
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.vx_btnPlayRect_back_small,
  },
  kindIcon: { width: 15, height: 15 },
  duration: {
    position: 'absolute',
    right: 8,
    bottom: 8,
    height: 24,
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 2,
    backgroundColor: Colors.black40,
  },
  durationText: CommonStyles.display09ThumbIndicator,
  title: { marginHorizontal: 12, marginTop: 10 },
});
