import { memo, useEffect, useState } from 'react';
import { NOT_FOUND } from '@/Backend/http';
import { NoSuchArticle } from '@/Components/NoSuchArticle';
import { ArticleDetailSkeleton } from '@/Components/Skeletons/Skeletons';
import { ToCome } from '@/Components/ToCome';
import { back, navigate } from '@/Navigation/actions';
import { CurrentPageProvider, useIsPageSeen } from '@/Navigation/useIsPageSeen';
import { useScreen } from '@/Navigation/useNavigation';
import { ArticleContentType } from '@/News';
import { useDispatch } from '@/Store/hooks';
import { ArticleContent } from './ArticleContent';
import type { ArticleReports } from './ArticleTracking';
import type { PageArticle } from './articlePages';
import { useArticle } from './useArticle';
import { useArticleLoading } from './useArticleLoading';

type Props = {
  page: PageArticle;
  /** The reader has turned to it. */
  isCurrent: boolean;
  /** There is no other article to turn to. */
  isAlone: boolean;
  isFromLink: boolean;
  reports: ArticleReports;
};

/** One article, as far as it is known. */
export const ArticlePage = memo(({ page, isCurrent, isAlone, isFromLink, reports }: Props) => {
  const { articleId } = page;
  const { article, held, related, error } = useArticle(page);
  const load = useArticleLoading({ articleId, held, isCurrent, isFromLink });
  const isPhotoStory = article?.contentType === ArticleContentType.PHOTOSTORY;

  // While pages move nothing but the head of the next one is drawn; once read, it stays whole.
  const [isOpened, setOpened] = useState(isCurrent);
  if (isCurrent && !isOpened) setOpened(true);

  const content = () => {
    if (held ? !held.hasDetail && !isPhotoStory : error === NOT_FOUND) return <NoSuchArticle />;
    if (!article) {
      return (
        <ToCome problem={error} onPress={load}>
          <ArticleDetailSkeleton />
        </ToCome>
      );
    }
    const isWhole = held !== undefined && isOpened && !isPhotoStory;
    return (
      <ArticleContent
        article={article}
        related={related}
        isWhole={isWhole}
        problem={held ? null : error}
        isAlone={isAlone}
        reports={reports}
        onLoad={load}
      />
    );
  };
  return (
    <CurrentPageProvider value={isCurrent}>
      {isPhotoStory && <OpensPhotoStory articleId={articleId} />}
      {content()}
    </CurrentPageProvider>
  );
});

/** Photo stories have a screen of their own. Who comes back from it finds nothing here, and goes on back. */
function OpensPhotoStory({ articleId }: { articleId: string }) {
  const isSeen = useIsPageSeen();
  const dispatch = useDispatch();
  const { key } = useScreen();
  const [isOpened, setOpened] = useState(false);
  useEffect(() => {
    if (!isSeen) return;
    if (isOpened) return void dispatch(back(key));
    const timer = setTimeout(() => {
      dispatch(navigate('PhotoStoryV2', { articleId, isFromDeepLink: true }));
      setOpened(true);
    }, 200);
    return () => clearTimeout(timer);
  }, [articleId, isSeen, isOpened, dispatch, key]);
  return null;
}
