import { StyleSheet, View } from 'react-native';
import { VideoListItem } from '@/Video';
import type { PageOf } from './ViewerPage';
import type { ViewerProps } from './viewerProps';

type Props = {
  page: PageOf<'video'>;
  adTargeting: ViewerProps['adTargeting'];
  isFocused: boolean;
};

/** A video that can play only while its page is focused. */
export function VideoPage({ page: { video, caption }, adTargeting = {}, isFocused }: Props) {
  const { articleId = '', mainCategoryId = '' } = adTargeting;
  return (
    <View style={styles.page}>
      <VideoListItem
        video={{
          ...video,
          articleId: String(articleId),
          channelId: String(mainCategoryId),
          title: caption?.title || caption?.text,
          inPhotoStory: true,
        }}
        canPlay={isFocused}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, justifyContent: 'center' } });
