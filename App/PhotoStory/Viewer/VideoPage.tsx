import { StyleSheet, View } from 'react-native';
import { VideoListItem } from '@/Video';
import type { PageOf } from './ViewerPage';
import type { ViewerProps } from './viewerProps';

type Props = {
  page: PageOf<'video'>;
  adTargeting: ViewerProps['adTargeting'];
  isFocused: boolean;
};

/** A page of the viewer with a video. The video plays only while this page is the current one. */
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
