import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { fields, optional, text } from '@/Backend/read';
import { useIsPageSeen } from '@/Navigation/useIsPageSeen';
import { readVideo, type Video } from '@/News';
import { getVideoPlayerPropsFromVideoItem, VideoPlayer } from '@/Player';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { useBlockHost } from './BlockHost';

const readCaption = fields({ caption: optional(text, '') });

/** The caption is told where the video fills the screen. */
export const readVideoBlock = (value: unknown) => ({ ...readVideo(value), ...readCaption(value) });

type Props = Pick<ComponentProps<typeof VideoPlayer>, 'starts'> & {
  content: Video;
  title?: string;
  /** Shown when the video has no picture of its own. */
  imageUri?: string;
};

/** A video that may start by itself once the reader is at it. */
export function VideoBlock({ content, title, imageUri, starts }: Props) {
  const { videoParams } = useBlockHost();
  const video = getVideoPlayerPropsFromVideoItem(content);
  return (
    <View style={ApplicationStyles.block.container}>
      <VideoPlayer
        {...video}
        title={title}
        thumbnailUrl={video.thumbnailUrl ?? imageUri}
        isVideoCanPlay={useIsPageSeen()}
        isAutoPlayComponent
        starts={starts}
        customParams={videoParams}
      />
    </View>
  );
}
