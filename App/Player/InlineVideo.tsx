import { type ReactNode, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { CardThumbnail } from '@/Components/Images/CardThumbnail';
import { InView } from '@/Components/InView';
import { useOnChangeToTrue } from '@/Components/useOnChangeToTrue';
import { secondToDuration } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import type { Video } from '@/News';
import { InsideButtonContext } from '@/Platform/Input/touchResponder';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import type { CustomParams } from './customParams';
import { VideoPlayer } from './VideoPlayer';
import { getVideoPlayerPropsFromVideoItem } from './VideoTransforms';

type Props = {
  title: string;
  video: Video;
  /** Shown when the video has no picture of its own. */
  imageUri?: string;
  /** The video is on screen, and its screen is the one that the reader sees. */
  canPlay: boolean;
  /** In plain lists a video stops as soon as an edge of the screen cuts it off. */
  isPlain?: boolean;
  customParams?: CustomParams;
  /** The picture was tapped; the video starts. */
  onPress: () => void;
  /** What marks the picture as a video. */
  children: ReactNode;
};

/** The picture of a video. A tap plays it in place until it is out of sight. */
export function InlineVideo({
  title,
  video,
  imageUri,
  canPlay,
  isPlain = false,
  customParams,
  onPress,
  children,
}: Props) {
  const t = useTranslate();
  const [shown, setShown] = useState<'picture' | 'player' | 'fullScreen'>('picture');
  // A film that ends in full screen stays there until the reader leaves it.
  const stop = () => setShown((now) => (now === 'player' ? 'picture' : now));
  // Not while it is unseen: a quick finger taps before the list knows what is in sight.
  useOnChangeToTrue(!canPlay, stop);
  if (shown !== 'picture') {
    const player = (
      // Keeps touches on the player's controls from the card, which would open the article.
      <Pressable accessible={false} tabIndex={-1}>
        <InsideButtonContext value>
          <VideoPlayer
            {...getVideoPlayerPropsFromVideoItem(video)}
            title={title}
            canPlay={canPlay}
            showThumbnail={false}
            customParams={customParams}
            onVideoStopped={stop}
            onFullScreen={(isFullScreen) => setShown(isFullScreen ? 'fullScreen' : 'player')}
          />
        </InsideButtonContext>
      </Pressable>
    );
    return isPlain ? <WatchEdges onCut={stop}>{player}</WatchEdges> : player;
  }
  const start = () => {
    onPress();
    setShown('player');
  };
  return (
    <CardThumbnail
      size="large"
      uri={video.thumbnails?.defaultQuality || video.thumbnail || imageUri}
      label={`${t('playVideo')} ${title}`}
      onPress={start}
    >
      {children}
      {video.duration > 0 && (
        <View style={[styles.duration, isPlain && styles.plainDuration]}>
          <Text allowFontScaling={false} style={styles.durationText}>
            {secondToDuration(video.duration)}
          </Text>
        </View>
      )}
    </CardThumbnail>
  );
}

/** Tells when a part of what was whole leaves the screen; what starts cut off may stay so. */
function WatchEdges({ onCut, children }: { onCut: () => void; children: ReactNode }) {
  const wasWhole = useRef(false);
  const watch = (isWhole: boolean) => {
    if (wasWhole.current && !isWhole) onCut();
    wasWhole.current = isWhole;
  };
  return <InView onChange={watch}>{children}</InView>;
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
  plainDuration: { height: 22 },
  durationText: CommonStyles.display09ThumbIndicator,
});
