/*
 * Connects the current article to the header and the action bar: title, back button, sharing,
 * bookmarking and comments. Until the article is available, the reports for back and share fall
 * back to `page`, which comes from the list of pages.
 */
import { useEffect } from 'react';
import { FontScaleButton } from '@/Blocks';
import { useBookmark } from '@/Bookmarks';
import { DetailActionBar, useCommentBar } from '@/Comments/views';
import { useHeader } from '@/Components/Header/useHeader';
import { useScreen } from '@/Navigation/useNavigation';
import { getArticleShareInfo } from '@/News';
import { checkShowPopUpReview } from '@/Settings';
import { useSelector, useStore } from '@/Store/hooks';
import type { ArticleReports } from './ArticleTracking';
import type { PageArticle } from './articlePages';
import { useArticle } from './useArticle';

/**
 * Created once, so the header gets the same element on every render.
 */
const fontScaleButton = <FontScaleButton />;

/** What around the pages speaks of the article that is read: the header's title, the bar below. */
export function ArticleFrame({ page, reports }: { page: PageArticle; reports: ArticleReports }) {
  const store = useStore();
  const { key } = useScreen();
  const { article, held } = useArticle(page);
  // The comment bar gets the article only when its full text has been loaded.
  const bar = useCommentBar(key, held?.hasDetail ? held : undefined);
  useHeader({
    title: article?.mainCategory ?? '',
    right: fontScaleButton,
    onBack: () => {
      checkShowPopUpReview(store);
      reports.back(article ?? page);
    },
  });
  // Reports a view once there is an article, and again whenever `article` or `reports` is a
  // different object.
  useEffect(() => {
    if (article) reports.view(article);
  }, [article, reports]);

  const sponsorMessage = useSelector(({ app }) => app.appConfig.share?.sponsorMessage ?? '');
  const webHost = useSelector(({ app }) => app.appConfig.webHost);
  const shared = getArticleShareInfo(article, sponsorMessage, webHost);
  // `||` rather than `??`, because a missing canonical URL is parsed as an empty string, which
  // must also fall back to the shared URL.
  const { isBookmarked, toggleBookmark } = useBookmark(
    { articleId: page.articleId, articleUrl: article?.canonicalUrl || shared.url },
    reports,
  );
  return (
    <DetailActionBar
      article={article}
      shared={shared}
      onPressShare={() => reports.share(article ?? page)}
      isBookmarked={isBookmarked}
      onPressBookmarkButton={toggleBookmark}
      {...bar}
      testIdScreenName="articleDetail"
    />
  );
}
