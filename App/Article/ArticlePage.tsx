import { memo, useState } from 'react';
import { NOT_FOUND } from '@/Backend/http';
import { LoadingOrError } from '@/Components/LoadingOrError';
import { NoSuchArticle } from '@/Components/NoSuchArticle';
import { ArticleDetailSkeleton } from '@/Components/Skeletons/Skeletons';
import { CurrentPageProvider } from '@/Navigation/useIsPageFocused';
import { isPhotoStory } from '@/News';
import { ArticleContent } from './ArticleContent';
import type { ArticleReports } from './ArticleTracking';
import type { PageArticle } from './articlePages';
import { StoryPage } from './StoryPage';
import { useArticle } from './useArticle';
import { isTextMissing, useArticleLoading } from './useArticleLoading';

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
  const isStory = article !== undefined && isPhotoStory(article);

  // While pages move nothing but the head of the next one is drawn; once read, it stays whole.
  const [isOpened, setOpened] = useState(isCurrent);
  if (isCurrent && !isOpened) setOpened(true);

  const content = () => {
    if (isTextMissing(held) || (!held && error === NOT_FOUND)) return <NoSuchArticle />;
    if (!article) {
      return (
        <LoadingOrError problem={error} onRetry={load}>
          <ArticleDetailSkeleton />
        </LoadingOrError>
      );
    }
    const isWhole = held !== undefined && isOpened;
    const problem = held ? null : error;
    if (isStory) {
      return (
        <StoryPage
          story={article}
          isWhole={isWhole}
          problem={problem}
          isAlone={isAlone}
          onLoad={load}
        />
      );
    }
    return (
      <ArticleContent
        article={article}
        related={related}
        isWhole={isWhole}
        problem={problem}
        isAlone={isAlone}
        reports={reports}
        onLoad={load}
      />
    );
  };
  return <CurrentPageProvider value={isCurrent}>{content()}</CurrentPageProvider>;
});
