import { type ReactNode, useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { secondToDuration } from '@/I18n/DateUtils';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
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
  /** What marks the picture as a video. */
  children: ReactNode;
};

/** Two that play at once cannot be understood: the one that starts stops the one before. */
let stopLast = () => {};

/** The picture of a video. A tap plays it in place until it is out of sight. */
export function InlineVideo({ title, video, imageUri, isVideoCanPlay, onPress, children }: Props) {
  const [shown, setShown] = useState<'picture' | 'player' | 'fullScreen'>('picture');
  const mustStop = shown === 'player' && !isVideoCanPlay;
  useEffect(() => {
    if (mustStop) setShown('picture');
  }, [mustStop]);

  if (shown !== 'picture' && !mustStop) {
    return (
      // Keeps touches on the player's controls from the card, which would open the article.
      <Pressable accessible={false}>
        <VideoPlayer
          type={video.type}
          videoId={video.videoId}
          title={title}
          // A film that ends in full screen stays there until the reader leaves it.
          onVideoStopped={() => setShown((now) => (now === 'player' ? 'picture' : now))}
          onFullScreen={(isFullScreen) => setShown(isFullScreen ? 'fullScreen' : 'player')}
        />
      </Pressable>
    );
  }
  const start = () => {
    onPress();
    stopLast();
    stopLast = () => setShown('picture');
    setShown('player');
  };
  return (
    <CardPicture size="large" uri={imageUri} onPress={start}>
      {children}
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
