/*
 * Puts an article's video into a block container, with a play picture centred over it. Whether it
 * may play follows `isSeen` of the surrounding block host.
 */
import { Image, StyleSheet, View } from 'react-native';
import { useBlockHost } from '@/Blocks';
import { type Article, bigPictureOf } from '@/News';
import { InlineVideo } from '@/Player';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Images } from '@/Themes/Images';

/**
 * Defined outside the component, so that `InlineVideo` gets the same function on every render.
 */
const nothing = () => undefined;

/** The film that an article begins with. */
export function TopVideo({ article }: { article: Article }) {
  // This hook must stay above the early return: React needs the same hooks on every render, even
  // if `video` appears later.
  const { isSeen } = useBlockHost();
  if (!article.video) return null;
  return (
    <View style={ApplicationStyles.block.container}>
      <InlineVideo
        title={article.title}
        video={article.video}
        imageUri={bigPictureOf(article)}
        isVideoCanPlay={isSeen}
        onPress={nothing}
      >
        <View style={styles.play}>
          <Image source={Images.btnPlayOval} />
        </View>
      </InlineVideo>
    </View>
  );
}

const styles = StyleSheet.create({
  play: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
