import { Image, StyleSheet, View } from 'react-native';
import { InlineVideo } from '@/Player';
import { Images } from '@/Themes/Images';
import type { PageOf } from './ViewerPage';

/** A film that plays in its place until the reader turns the page or another screen covers it. */
export const FilmPage = ({ page, isSeen }: { page: PageOf<'film'>; isSeen: boolean }) => (
  <View style={styles.page}>
    <InlineVideo
      title={page.words?.title ?? ''}
      video={page.video}
      isVideoCanPlay={isSeen}
      onPress={() => {}}
    >
      <View style={styles.play}>
        <Image source={Images.btnPlayRect} style={styles.icon} />
      </View>
    </InlineVideo>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center' },
  play: { position: 'absolute', left: 8, bottom: 8 },
  icon: { width: 48, height: 48 },
});
