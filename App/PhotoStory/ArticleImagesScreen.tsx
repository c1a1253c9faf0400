import { useState } from 'react';
import { View } from 'react-native';
import { createArticleTracking, useArticleActions } from '@/Article/views';
import { ArticleActionBar, useCommentSheet } from '@/Comments/views';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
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
  return (
    <MediaViewer {...viewer} onClose={() => back(key)}>
      {/* Has no height, so that toasts cover the lower edge of the pages. */}
      <View>
        <ToastContainer />
      </View>
      <ImagesActionBar {...actions} />
    </MediaViewer>
  );
}

/** A separate component, so that the images don't re-render while the user writes a comment in the sheet. */
const ImagesActionBar = (props: ReturnType<typeof useArticleActions>) => (
  <ArticleActionBar {...props} {...useCommentSheet(props.article)} isDark />
);
