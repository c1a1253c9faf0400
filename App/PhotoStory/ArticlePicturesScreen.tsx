import { useState } from 'react';
import { View } from 'react-native';
import { createArticleTracking, useArticleActions } from '@/Article/views';
import { ArticleActionBar, useCommentSheet } from '@/Comments/views';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { useStore } from '@/Store/hooks';
import { useStoryViewer } from './useStoryViewer';
import { Viewer } from './Viewer/Viewer';

/** The pictures of an article, from the one that was tapped. What can be done with the article stays at hand. */
export function ArticlePicturesScreen() {
  const { key, params } = useScreen<'ArticleDetailPhotoStoryV2'>();
  const { back } = useNavigation();
  const { getState } = useStore();
  const articleId = String(params?.articleId ?? '');
  const { article, viewer } = useStoryViewer({
    articleId,
    mediaId: params?.mediaId,
    isWithinArticle: true,
  });

  const [reports] = useState(() => createArticleTracking(key, getState));
  const actions = useArticleActions(articleId, article, reports);
  return (
    <Viewer {...viewer} onClose={() => back(key)}>
      {/* Without a height of its own: the toasts stand over the lower edge of the pictures. */}
      <View>
        <ToastContainer />
      </View>
      <ArticleActionBar {...actions} {...useCommentSheet(article)} isDark />
    </Viewer>
  );
}
