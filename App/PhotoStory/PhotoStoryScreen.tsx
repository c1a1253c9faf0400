import { useBackButton } from '@/Components/useBackButton';
import { getCurrentStackFirstRoute } from '@/Navigation/NavigationHelpers';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { useArticleShareInfo } from '@/News';
import { useStore } from '@/Store/hooks';
import { useStoryViewer } from './useStoryViewer';
import { MediaViewer } from './Viewer/MediaViewer';

/** An article that consists of images and videos. */
export function PhotoStoryScreen() {
  const { params } = useScreen<'PhotoStoryV2'>();
  const articleId = String(params?.articleId ?? '');
  const { article, viewer } = useStoryViewer({
    articleId,
    mediaId: params?.mediaId,
    isFromLink: params?.timestamp !== undefined,
  });
  const shareInfo = useArticleShareInfo(article ?? { articleId });
  return <MediaViewer {...viewer} shareInfo={shareInfo} onClose={useCloseViewer()} />;
}

/** Returns a function that closes the viewer. */
function useCloseViewer() {
  const { key, params } = useScreen<'PhotoStoryV2'>();
  const { getState } = useStore();
  const { back } = useNavigation();

  const close = () => {
    // If a link opened the viewer through an article screen, close that screen too, because it is empty.
    const previousRoute = getCurrentStackFirstRoute(getState().navigation)?.routes?.at(-2);
    back(
      params?.isFromDeepLink && previousRoute?.routeName === 'ArticleDetail'
        ? previousRoute.key
        : key,
    );
  };
  useBackButton(close, params?.isFromDeepLink === true);
  return close;
}
