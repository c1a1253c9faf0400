import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { createArticleTracking, useArticleActions } from '@/Article/views';
import { ArticleActionBar, barHeight, useCommentSheet } from '@/Comments/views';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { useIsComponentPainted } from '@/Platform/BrowserOnly/useIsComponentPainted';
import { useStore } from '@/Store/hooks';
import { useStoryViewer } from './useStoryViewer';
import { MediaViewer } from './Viewer/MediaViewer';

/** The images of an article, with the article's action bar. */
export function ArticleImagesScreen() {
  const { key, params } = useScreen<'ArticleDetailPhotoStoryV2'>();
  const { back } = useNavigation();
  const { getState } = useStore();
  const articleId = String(params?.articleId ?? '');
  const { article, viewer } = useStoryViewer({
    articleId,
    mediaId: params?.mediaId,
    isWithinArticle: true,
  });

  const [tracking] = useState(() => createArticleTracking(key, getState));
  const actions = useArticleActions(articleId, article, tracking);
  const commentSheet = useCommentSheet(article);
  // A saved comment can have several lines, so render its bar at once. Otherwise the image would move up.
  const isBarRendered = useIsComponentPainted() || commentSheet.savedText !== undefined;
  return (
    <MediaViewer {...viewer} onClose={() => back(key)}>
      {/* Has no height, so that toasts cover the lower edge of the pages. */}
      <View>
        <ToastContainer />
      </View>
      <View style={styles.bar}>
        {isBarRendered && <ArticleActionBar {...actions} {...commentSheet} isDark />}
      </View>
    </MediaViewer>
  );
}

const styles = StyleSheet.create({
  // Reserves the space of the action bar. Browsers render the bar after the image.
  bar: { minHeight: barHeight },
});
