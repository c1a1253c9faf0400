import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { fields, optional, text } from '@/Backend/parsers';
import { useIsPageFocused } from '@/Navigation/useIsPageFocused';
import { parseVideo, type Video } from '@/News';
import { getVideoPlayerPropsFromVideoItem, VideoPlayer } from '@/Player';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { useBlockContext } from './BlockContext';

const parseCaption = fields({ caption: optional(text, '') });

/** Parses a video and its caption. Only the full-screen viewer shows the caption. */
export const parseVideoBlock = (value: unknown) => ({
  ...parseVideo(value),
  ...parseCaption(value),
});

type Props = Pick<ComponentProps<typeof VideoPlayer>, 'autoplayTrigger'> & {
  content: Video;
  title?: string;
  /** Shown if the video has no thumbnail. */
  imageUri?: string;
};

/** A video in a text. It starts automatically when it is visible, if the settings allow it. */
export function VideoBlock({ content, title, imageUri, autoplayTrigger }: Props) {
  const { videoParams } = useBlockContext();
  const video = getVideoPlayerPropsFromVideoItem(content);
  return (
    <View style={ApplicationStyles.block.container}>
      <VideoPlayer
        {...video}
        title={title}
        thumbnailUrl={video.thumbnailUrl ?? imageUri}
        canPlay={useIsPageFocused()}
        isAutoPlayComponent
        autoplayTrigger={autoplayTrigger}
        customParams={videoParams}
      />
    </View>
  );
}
