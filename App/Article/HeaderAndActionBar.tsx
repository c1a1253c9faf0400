/*
 * Sets the screen's header and draws the action bar for the page that the pager shows. Both follow
 * `page`: its article supplies the title and the actions, its detail the comment bar.
 */
import { useEffect } from 'react';
import { FontScaleButton } from '@/Blocks';
import { DetailActionBar, useCommentBar } from '@/Comments/views';
import { useHeader } from '@/Components/Header/useHeader';
import { useScreen } from '@/Navigation/useNavigation';
import { checkShowPopUpReview } from '@/Settings';
import { useStore } from '@/Store/hooks';
import type { ArticleTracking } from './ArticleTracking';
import type { PageArticle } from './articlePages';
import { useArticle } from './useArticle';
import { useArticleActions } from './useArticleActions';
import { isTextMissing } from './useFetchArticle';

/**
 * Created once, so the header gets the same element at each render.
 */
const fontScaleButton = <FontScaleButton />;

/** The header and the action bar of the current article. They stay in place while the user swipes. */
export function HeaderAndActionBar({
  page,
  tracking,
}: {
  page: PageArticle;
  tracking: ArticleTracking;
}) {
  const store = useStore();
  const { key } = useScreen();
  const { article, detail } = useArticle(page);
  // An article without text gets no comment bar data.
  const bar = useCommentBar(key, isTextMissing(detail) ? undefined : detail);
  useHeader({
    title: article?.mainCategory ?? '',
    right: fontScaleButton,
    // Before the article has loaded, the page stands in for it, as its ID is enough for the event.
    onBack: () => {
      checkShowPopUpReview(store);
      tracking.back(article ?? page);
    },
  });
  // Reports the view once the article is known, and again whenever `article` becomes another
  // object.
  useEffect(() => {
    if (article) tracking.view(article);
  }, [article, tracking]);

  const actions = useArticleActions(page.articleId, article, tracking);
  return <DetailActionBar {...actions} {...bar} />;
}
