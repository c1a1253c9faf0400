import { Image, StyleSheet, View } from 'react-native';
import { fields, optional, text } from '@/Backend/read';
import { readVideo, type Video } from '@/News';
import { InlineVideo } from '@/Player';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Images } from '@/Themes/Images';
import { useBlockHost } from './BlockHost';

const readCaption = fields({ caption: optional(text, '') });

/** The caption is told where the video fills the screen. */
export const readVideoBlock = (value: unknown) => ({ ...readVideo(value), ...readCaption(value) });

type Props = {
  content: Video;
  title?: string;
  /** Shown when the video has no picture of its own. */
  imageUri?: string;
  /** The picture was tapped; the video starts. */
  onPress?: () => void;
};

/** A video that plays in its place for as long as its page is seen. */
export const VideoBlock = ({ content, title = '', imageUri, onPress = () => {} }: Props) => (
  <View style={ApplicationStyles.block.container}>
    <InlineVideo
      title={title}
      video={content}
      imageUri={imageUri}
      isVideoCanPlay={useBlockHost().isSeen}
      onPress={onPress}
    >
      <View style={styles.play}>
        <Image source={Images.btnPlayOval} />
      </View>
    </InlineVideo>
  </View>
);

const styles = StyleSheet.create({
  play: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
