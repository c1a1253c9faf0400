import { useEffect, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { secondToDuration } from '@/I18n/DateUtils';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { VideoPlayer } from '@/Video';
import { CardPicture } from './CardPicture';

type Props = {
  title: string;
  video: { type: string; videoId: string; duration: number };
  imageUri?: string;
  /** The video is on screen, and its screen is the one that the reader sees. */
  isVideoCanPlay: boolean;
  /** The picture was tapped; the video starts. */
  onPress: () => void;
};

/** The picture of a video. A tap plays it in place until it is out of sight. */
export function InlineVideo({ title, video, imageUri, isVideoCanPlay, onPress }: Props) {
  const [isPlaying, setPlaying] = useState(false);
  const [isFullScreen, setFullScreen] = useState(false);
  const mustStop = !isVideoCanPlay && !isFullScreen;
  useEffect(() => {
    if (mustStop) setPlaying(false);
  }, [mustStop]);

  if (isPlaying && !mustStop) {
    return (
      <VideoPlayer
        type={video.type}
        videoId={video.videoId}
        title={title}
        onVideoStopped={() => setPlaying(false)}
        onFullScreen={setFullScreen}
      />
    );
  }
  const start = () => {
    onPress();
    setPlaying(true);
  };
  return (
    <CardPicture size="large" uri={imageUri} onPress={start}>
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
});
