import { memo, useDeferredValue, useEffect, useState } from 'react';
import { ArticleDetailSkeleton } from '@/Components/Skeletons/Skeletons';
import { TryAgain } from '@/Components/TryAgain';
import { back, navigate } from '@/Navigation/actions';
import { useScreen } from '@/Navigation/useNavigation';
import { ArticleContentType } from '@/News';
import { useDispatch } from '@/Store/hooks';
import { ArticleContent } from './ArticleContent';
import { NoSuchArticle } from './ArticleNotices';
import { NOT_FOUND } from './ArticleRedux';
import type { ArticleReports } from './ArticleTracking';
import type { PageArticle } from './articlePages';
import { useArticle } from './useArticle';
import { useArticleLoading } from './useArticleLoading';

type Props = {
  page: PageArticle;
  /** The reader has turned to it. */
  isCurrent: boolean;
  /** He sees it: no other screen lies over it. */
  isSeen: boolean;
  /** There is no other article to turn to. */
  isAlone: boolean;
  isFromLink: boolean;
  reports: ArticleReports;
};

/** One article, as far as it is known. */
export const ArticlePage = memo(
  ({ page, isCurrent, isSeen, isAlone, isFromLink, reports }: Props) => {
    const { articleId } = page;
    const { article, held, related, error } = useArticle(page);
    const load = useArticleLoading({ articleId, held, isCurrent, isFromLink });
    const isPhotoStory = article?.contentType === ArticleContentType.PHOTOSTORY;
    usePhotoStory(articleId, isPhotoStory && isSeen);
    // A screen that opens over the article is drawn first.
    const isTextSeen = useDeferredValue(isSeen);

    // While pages move nothing but the head of the next one is drawn; once read, it stays whole.
    const [isOpened, setOpened] = useState(isCurrent);
    if (isCurrent && !isOpened) setOpened(true);

    if (held ? !held.hasDetail && !isPhotoStory : error === NOT_FOUND) return <NoSuchArticle />;
    const hasFailed = !held && error !== null;
    if (!article) return hasFailed ? <TryAgain onPress={load} /> : <ArticleDetailSkeleton />;
    const isWhole = held !== undefined && isOpened && !isPhotoStory;
    return (
      <ArticleContent
        article={article}
        related={related}
        text={isWhole ? 'whole' : hasFailed ? 'failed' : 'coming'}
        isSeen={isTextSeen}
        isAlone={isAlone}
        reports={reports}
        onLoad={load}
      />
    );
  },
);

/** Photo stories have a screen of their own. Who comes back from it finds nothing here, and goes on back. */
function usePhotoStory(articleId: string, isWanted: boolean) {
  const dispatch = useDispatch();
  const { key } = useScreen();
  const [isOpened, setOpened] = useState(false);
  useEffect(() => {
    if (!isWanted) return;
    if (isOpened) return void dispatch(back(key));
    const timer = setTimeout(() => {
      dispatch(navigate('PhotoStoryV2', { articleId, isFromDeepLink: true }));
      setOpened(true);
    }, 200);
    return () => clearTimeout(timer);
  }, [articleId, isWanted, isOpened, dispatch, key]);
}
