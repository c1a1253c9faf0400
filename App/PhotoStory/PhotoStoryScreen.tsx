import { useBackButton } from '@/Components/useBackButton';
import { getCurrentStackFirstRoute } from '@/Navigation/NavigationHelpers';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { useArticleShareInfo } from '@/News';
import { useStore } from '@/Store/hooks';
import { useStoryViewer } from './useStoryViewer';
import { Viewer } from './Viewer/Viewer';

/** An article that is told in pictures. */
export function PhotoStoryScreen() {
  const { params } = useScreen<'PhotoStoryV2'>();
  const articleId = String(params?.articleId ?? '');
  const { article, viewer } = useStoryViewer({
    articleId,
    mediaId: params?.mediaId,
    isFromLink: params?.timestamp !== undefined,
  });
  const shared = useArticleShareInfo(article ?? { articleId });
  return <Viewer {...viewer} shared={shared} onClose={useWayOut()} />;
}

/** The article screen that found a photo story and handed it over shows nothing itself: it closes too. */
function useWayOut() {
  const { key, params } = useScreen<'PhotoStoryV2'>();
  const { getState } = useStore();
  const { back } = useNavigation();

  const leave = () => {
    const below = getCurrentStackFirstRoute(getState().navigation)?.routes?.at(-2);
    back(params?.isFromDeepLink && below?.routeName === 'ArticleDetail' ? below.key : key);
  };
  useBackButton(leave, params?.isFromDeepLink === true);
  return leave;
}
