import { StyleSheet, View } from 'react-native';
import { VideoListItem } from '@/Video';
import type { PageOf } from './ViewerPage';

type Props = { page: PageOf<'film'>; articleId?: string | number; isSeen: boolean };

/** A film that plays in its place until the reader turns the page or another screen covers it. */
export const FilmPage = ({ page: { video, words }, articleId = '', isSeen }: Props) => (
  <View style={styles.page}>
    <VideoListItem
      video={{ ...video, articleId: String(articleId), title: words?.title, inPhotoStory: true }}
      isVideoCanPlay={isSeen}
    />
  </View>
);

const styles = StyleSheet.create({ page: { flex: 1, justifyContent: 'center' } });
