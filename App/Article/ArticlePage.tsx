import { memo, useState } from 'react';
import { NOT_FOUND } from '@/Backend/http';
import { LoadingOrError } from '@/Components/LoadingOrError';
import { NoSuchArticle } from '@/Components/NoSuchArticle';
import { ArticleDetailSkeleton } from '@/Components/Skeletons/Skeletons';
import { CurrentPageProvider } from '@/Navigation/useIsPageFocused';
import { isPhotoStory } from '@/News';
import { ArticleContent } from './ArticleContent';
import type { ArticleTracking } from './ArticleTracking';
import type { PageArticle } from './articlePages';
import { PhotoStoryPage } from './PhotoStoryPage';
import { useArticle } from './useArticle';
import { isTextMissing, useFetchArticle } from './useFetchArticle';

type Props = {
  page: PageArticle;
  /** Whether the pager currently shows this page. */
  isCurrent: boolean;
  /** True if there is no other article to swipe to. */
  isOnlyPage: boolean;
  isFromLink: boolean;
  tracking: ArticleTracking;
};

/** An article in the pager. Shows the summary until the full article has loaded. */
export const ArticlePage = memo(({ page, isCurrent, isOnlyPage, isFromLink, tracking }: Props) => {
  const { articleId } = page;
  const { article, detail, related, error } = useArticle(page);
  const load = useFetchArticle({ articleId, detail, isCurrent, isFromLink });
  const isStory = article !== undefined && isPhotoStory(article);

  // Render the body only after the user has opened this page, so that swiping stays smooth.
  const [isOpened, setOpened] = useState(isCurrent);
  if (isCurrent && !isOpened) setOpened(true);

  const content = () => {
    if (isTextMissing(detail) || (!detail && error === NOT_FOUND)) return <NoSuchArticle />;
    if (!article) {
      return (
        <LoadingOrError problem={error} onRetry={load}>
          <ArticleDetailSkeleton />
        </LoadingOrError>
      );
    }
    const isBodyShown = detail !== undefined && isOpened;
    const problem = detail ? null : error;
    if (isStory) {
      return (
        <PhotoStoryPage
          story={article}
          isLoaded={isBodyShown}
          problem={problem}
          isOnlyPage={isOnlyPage}
          onLoad={load}
        />
      );
    }
    return (
      <ArticleContent
        article={article}
        related={related}
        isBodyShown={isBodyShown}
        problem={problem}
        isOnlyPage={isOnlyPage}
        tracking={tracking}
        onLoad={load}
      />
    );
  };
  return <CurrentPageProvider value={isCurrent}>{content()}</CurrentPageProvider>;
});
