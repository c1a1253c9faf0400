import { useState } from 'react';
import { View } from 'react-native';
import { trackArticles } from '@/Article/views';
import { useBookmark } from '@/Bookmarks';
import { ArticleActionBar, useCommentSheet } from '@/Comments/views';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { getArticleShareInfo } from '@/News';
import { useSelector, useStore } from '@/Store/hooks';
import { useStoryViewer } from './useStoryViewer';
import { Viewer } from './Viewer/Viewer';

/** The pictures of an article, from the one that was tapped. What can be done with the article stays at hand. */
export function ArticlePicturesScreen() {
  const { key, params } = useScreen<'ArticleDetailPhotoStoryV2'>();
  const { back } = useNavigation();
  const { getState } = useStore();
  const articleId = String(params?.articleId ?? '');
  const { article, viewer } = useStoryViewer({ articleId, mediaId: params?.mediaId });

  const [reports] = useState(() => trackArticles(key, getState));
  const sponsorMessage = useSelector(({ app }) => app.appConfig.share?.sponsorMessage ?? '');
  const webHost = useSelector(({ app }) => app.appConfig.webHost);
  const shared = getArticleShareInfo(article, sponsorMessage, webHost);
  const { isBookmarked, toggleBookmark } = useBookmark(
    { articleId, articleUrl: article?.canonicalUrl || shared.url },
    reports,
  );
  return (
    <Viewer {...viewer} onClose={() => back(key)}>
      {/* Without a height of its own: the toasts stand over the lower edge of the pictures. */}
      <View>
        <ToastContainer />
      </View>
      <ArticleActionBar
        {...useCommentSheet(article)}
        article={article}
        shared={shared}
        onPressShare={() => reports.share(article ?? { articleId })}
        isBookmarked={isBookmarked}
        onPressBookmarkButton={toggleBookmark}
        testIdScreenName="articleDetail"
        isDark
      />
    </Viewer>
  );
}
