import { StyleSheet, View } from 'react-native';
import { VideoListItem } from '@/Video';
import type { PageOf } from './ViewerPage';
import type { ViewerProps } from './viewerProps';

type Props = { page: PageOf<'film'>; facts: ViewerProps['adFacts']; isSeen: boolean };

/** A film that plays in its place until the reader turns the page or another screen covers it. */
export function FilmPage({ page: { video, words }, facts = {}, isSeen }: Props) {
  const { articleId = '', mainCategoryId = '' } = facts;
  return (
    <View style={styles.page}>
      <VideoListItem
        video={{
          ...video,
          articleId: String(articleId),
          channelId: String(mainCategoryId),
          title: words?.title || words?.text,
          inPhotoStory: true,
        }}
        canPlay={isSeen}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, justifyContent: 'center' } });
