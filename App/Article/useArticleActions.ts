/*
 * Combines the hooks for sharing and bookmarking. The share info comes first, because its URL can
 * also serve the bookmark. Both work with the bare ID while there is no article.
 */
import { useBookmark } from '@/Bookmarks';
import { useArticleShareInfo } from '@/News';
import type { ArticleTracking } from './ArticleTracking';
import type { ArticleOrSummary } from './useArticle';

/** Returns the props for the share and bookmark buttons of an action bar. */
export function useArticleActions(
  articleId: string,
  article: ArticleOrSummary | undefined,
  tracking: ArticleTracking,
) {
  const shared = useArticleShareInfo(article ?? { articleId });
  // With `||`, an empty `canonicalUrl` also falls back to the shared URL.
  const { isBookmarked, toggleBookmark } = useBookmark(
    { articleId, articleUrl: article?.canonicalUrl || shared.url },
    tracking,
  );
  return {
    article,
    shared,
    onPressShare: () => tracking.share(article ?? { articleId }),
    isBookmarked,
    onPressBookmarkButton: toggleBookmark,
    testIdScreenName: 'articleDetail',
  };
}
