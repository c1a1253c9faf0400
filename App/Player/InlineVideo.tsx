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
  /** The image to show if the video has no thumbnail. */
  imageUri?: string;
  /** Whether the video is visible and its screen is focused. The video stops when this becomes false. */
  canPlay: boolean;
  /** Whether the list has the `plain` layout. The video then stops as soon as it is partly scrolled off the screen. */
  isPlain?: boolean;
  customParams?: CustomParams;
  /** Called when the user taps the thumbnail, just before the video starts. */
  onPress: () => void;
  /** The badge on the thumbnail. */
  children: ReactNode;
};

/** The thumbnail of a video. A tap replaces the thumbnail with the player until the video is no longer visible. */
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
  const [view, setView] = useState<'thumbnail' | 'player' | 'fullScreen'>('thumbnail');
  // Replaces the player with the thumbnail, except in full screen.
  const stop = () => setView((current) => (current === 'player' ? 'thumbnail' : current));
  // Stop only on a change: a player that the user opens while `canPlay` is false must stay open.
  useOnChangeToTrue(!canPlay, stop);
  if (view !== 'thumbnail') {
    const player = (
      // Catches taps on the player's controls. Otherwise, a tap would also open the article.
      <Pressable accessible={false} tabIndex={-1}>
        <InsideButtonContext value>
          <VideoPlayer
            {...getVideoPlayerPropsFromVideoItem(video)}
            title={title}
            canPlay={canPlay}
            showThumbnail={false}
            customParams={customParams}
            onVideoStopped={stop}
            onFullScreen={(isFullScreen) => setView(isFullScreen ? 'fullScreen' : 'player')}
          />
        </InsideButtonContext>
      </Pressable>
    );
    return isPlain ? <ClippingObserver onClipped={stop}>{player}</ClippingObserver> : player;
  }
  const start = () => {
    onPress();
    setView('player');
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

/** Calls `onClipped` when the user scrolls a fully visible player partly off the screen. */
function ClippingObserver({ onClipped, children }: { onClipped: () => void; children: ReactNode }) {
  const wasFullyVisibleRef = useRef(false);
  const handleChange = (isFullyVisible: boolean) => {
    if (wasFullyVisibleRef.current && !isFullyVisible) onClipped();
    wasFullyVisibleRef.current = isFullyVisible;
  };
  return <InView onChange={handleChange}>{children}</InView>;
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
